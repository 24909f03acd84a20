/*
 * Turns the battle's ability events into sounds, which are looked up by ability in abilityConfig.
 * Sounds that start through Begin leave their source in emitSoundContainers. Finish ends a lasting
 * sound when its ability finishes or its shot hits, and StopAllBegun silences the remembered
 * sources before the exit from the battle. The debuff on the hero is passed to the engine as a
 * switch.
 */
#include "sound/modules/AbilitySoundsManager.h"

#include "abilities/AbilityEvents.h"
#include "abilities/IAbilityEnemy.h"
#include "battle/actors/combat/Combat.h"
#include "battle/actors/combat/CombatEvents.h"
#include "battle/actors/drops/AbilityDrop.h"
#include "battle/actors/drops/AbilityPickedUpEventData.h"
#include "core/events/EventService.h"
#include "sound/SoundsManager.h"

AbilitySoundsManager::AbilitySoundsManager(const Shared& shared) : SoundsManagerModule(shared) {
    auto& battle = eventService.Battle;
    Listen(battle.AbilityPickedUp, [this](const AbilityPickedUpEventData& pickup) { OnPickedUp(pickup); });
    Listen(battle.EnemyAttackStart, [this](const AttackStartEventData& attack) {
        Begin(abilityConfig[attack.abilityId].animationStart, attack.source);
    });
    Listen(battle.AbilityExecuted,
           [this](const AbilityEventData& run) { Begin(abilityConfig[run.name].execSound, run.source); });
    Listen(battle.AbilityFinished, [this](const AbilityEventData& run) {
        auto& record = abilityConfig[run.name];
        Finish(record, record.emitRoundSound, run.source);
    });
    // Hits on enemies and on the hero have separate channels with the same data, so one handler
    // serves both and plays the sound on whoever was hit.
    for (auto* hits : {&battle.EnemyHit, &battle.PlayerHit})
        Listen(*hits, [this](const HitEventData& hit) {
            PlaySoundByEvent(abilityConfig[hit.sourceId].causeDamageSound, &hit.to->Owner());
        });
    Listen(battle.BeforeExitToMain, [this] { StopAllBegun(); });
    ListenToShots();
    ListenToEnchantments();
}

void AbilitySoundsManager::ListenToShots() {
    auto& battle = eventService.Battle;
    Listen(battle.BulletEmission,
           [this](const BulletEventData& shot) { Begin(abilityConfig[shot.abilityName].emitSound, shot.host); });
    Listen(battle.BulletRoundEmission, [this](const BulletEventData& volley) {
        PlaySoundByEvent(abilityConfig[volley.abilityName].emitRoundSound, &volley.host);
    });
    Listen(battle.BulletCollision, [this](const BulletEventData& shot) { OnCollision(shot); });
}

void AbilitySoundsManager::ListenToEnchantments() {
    auto& battle = eventService.Battle;
    Listen(battle.ShieldCollision,
           [this](const std::string& ability) { PlaySoundByEvent(abilityConfig[ability].enchantmentCollisionSound); });
    Listen(battle.AbilityEnchantmentApplyPlayer,
           [this](const NextGenEnchantmentEventData& enchantment) { SetDebuff(enchantment.domain); });
    Listen(battle.AbilityEnchantmentCancelPlayer, [this](auto&) { SetDebuff(AbilityDomain::Default); });
    Listen(battle.LevelLoaded, [this] { SetDebuff(AbilityDomain::Default); });  // the last battle may have left one
}

void AbilitySoundsManager::Begin(const SoundEvent& sound, Object& source) {
    PlaySoundByEvent(sound, &source);
    emitSoundContainers.try_emplace(source.Id(), &source);
}

// The callers choose what lasts: emitRoundSound for a finished ability, emitSound for a shot that
// hits.
void AbilitySoundsManager::Finish(const AbilitySoundConfig& record, const SoundEvent& lasting, Object& source) const {
    if (record.terminationSound)
        PlaySoundByEvent(record.terminationSound, &source);
    else
        StopSoundByEvent(lasting, &source);
}

void AbilitySoundsManager::OnCollision(const BulletEventData& shot) const {
    auto* record = abilityConfig.Find(shot.abilityName);
    if (!record) return;
    // Set before collisionSound starts on the same host, so that the sound can depend on it. A
    // shot that has bounced twice sets 2.
    manager.SetParameter(impactCountRTPC, float(shot.bouncedTimes), &shot.host);
    Finish(*record, record->emitSound, shot.host);
    PlaySoundByEvent(record->collisionSound, &shot.host);
    // There is no target when the shot hit something other than a fighter, such as a box.
    if (shot.target && shot.target->IsDead()) PlaySoundByEvent(record->fatalitySound, &shot.target->Self());
}

// An ability without a record is silent and doesn't get the default sound either. A record's own
// pickupSound is played even with disablePickupSound or after a pick from the wheel; these two
// only suppress the default.
void AbilitySoundsManager::OnPickedUp(const AbilityPickedUpEventData& pickup) const {
    auto* record = pickup.Ability ? abilityConfig.Find(pickup.Ability->id) : nullptr;
    if (!record) return;
    if (record->pickupSound) return PlaySoundByEvent(record->pickupSound);
    bool isFromWheel = pickup.drop && pickup.drop->isManuallyPicked;  // the tap on the wheel has already made a sound
    if (!record->disablePickupSound && !isFromWheel) PlaySoundByEvent(defaultPickupSound);
}

void AbilitySoundsManager::SetDebuff(AbilityDomain domain) const {
    using enum AbilityDomain;
    // Poison gives "acid", for example. A domain without a branch here gives "no_debaff", which is
    // also how a debuff is cleared.
    manager.SetSwitch("player_debaff", domain == Poison ? "acid"
                                       : domain == Fire ? "fire"
                                       : domain == Ice  ? "ice"
                                                        : "no_debaff");
}

void AbilitySoundsManager::StopAllBegun() {
    // The map is emptied before the loop, so the next battle starts without remembered sources.
    // Entries whose Ref no longer holds an object are skipped.
    for (auto& [id, source] : std::exchange(emitSoundContainers, {}))
        if (source) manager.StopAll(*source);
}
