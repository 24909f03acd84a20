/*
 * Runs the hero's attack as a routine that each frame may start or cancel. Settings and pickups
 * fill a list of abilities, from which the next frame builds one attack ability with its
 * modifications. Then a target is chosen, and while he stands and has one, the routine turns him,
 * fires and waits for the next cycle. None of this starts until PlayerAnimation has supplied the
 * length of the animation.
 */
#include "battle/actors/hero/PlayerAttack.h"

#include <algorithm>
#include <map>

#include "abilities/AbilityContext.h"
#include "abilities/AbilityNextGen.h"
#include "abilities/IAbilityEnemy.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/hero/PlayerMovement.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "core/tools/Common.h"
#include "engine/base/Time.h"
#include "settings/catalogue/GameObjectsFactory.h"
#include "settings/schema/GameSettings.h"

void PlayerAttack::OnCreate() {
    power = &attackPower;
    criticalPercent = &attackCriticalPercent;
    criticalMultiplicator = &attackCriticalMultiplicator;
    SetBattleSide(BattleSide::Player1());
    movement = Owner().Find<PlayerMovement>();
    abilityEnemy = Owner().Find<IAbilityEnemy>();
}

void PlayerAttack::OnDestroy() {
    if (auto* player = Owner().Find<Player>(); player && player->Settings()) player->Settings()->PurgeEquip();
    Attacker::OnDestroy();
}

/// All percentages refer to the value without gear, so they add up. If gear raises the health,
/// the hero's full health rises too.
static void AddGearToStats(const EquipData::Gears& worn, IAbilityEnemy& hero) {
    // Raises are summed before any stat changes. Two pieces that add 10% and 20% to 100 thus give
    // 130, not 132.
    std::map<IFloatVariable*, float> raises;
    for (auto& piece : worn)
        for (auto& effect : piece->gear->modificators)
            for (auto* stat : effect.StatsToChange(hero))
                if (effect.IsPermanent())
                    raises[stat] += effect.Raise(*stat, piece->properties.quality, piece->properties.level);
    for (auto [stat, raise] : raises) stat->SetValue(stat->InitialValue + raise);
    // Makes the raised health the new `InitialValue`. The other stats keep theirs without gear.
    hero.HP().SyncValue(hero.HP().Value());
}

void PlayerAttack::OnSyncSettings(PlayerSettingsSync& settings) {
    // The plain values must be set before AddGearToStats(), which builds on their `InitialValue`.
    attackSpeed.SyncValue(settings.AttackSpeed() * Runtime::GameSettings().data.globalAbilitySpeedMultiplicator);
    attackPower.SyncValue(settings.Damage());
    attackCriticalPercent.SyncValue(settings.CriticalPercent());
    attackCriticalMultiplicator.SyncValue(settings.CriticalMultiplicator());
    abilities.clear();
    for (auto& id : settings.ActiveAbilities())
        if (auto ability = Runtime::GameSettings().GameObjectsFactory()->AbilityInstantiate(id);
            !ability->canBeActiveAbility)
            AddAbility(ability);
    busterAbilities = settings.GetSlots(true);
    std::erase_if(busterAbilities, [](auto& slot) { return !slot->IsAllowToUse(); });
    NotifySlots();
    if (!abilityEnemy) return;
    AddGearToStats(settings.WornGear(), *abilityEnemy);
    for (auto& item : settings.equipment) item->ApplyOnStart(*Owner().Find<Combat>());
}

void PlayerAttack::AddAbility(std::shared_ptr<const Ability> ability) {
    abilities.push_back(std::move(ability));
    abilitiesChanged = true;
}

AbilityContext PlayerAttack::CreateContext() const {
    // Bonuses are in percent, so 25 becomes a factor of 1.25.
    return AbilityContext()
        .WithEnchantmentDamageMultiplicator(1 + attackBonusPercent.Value() / 100)
        .WithEnchantmentAttackSpeedMultiplicator(1 + attackSpeedBonusPercent.Value() / 100)
        .WithEnchantmentHealMultiplicator(1 + healBonusPercent.Value() / 100);
}

void PlayerAttack::Execute(const Ability& ability) {
    if (abilityEnemy) ability.Execute(CreateContext(), Runtime::AbilityEnvironment(), *abilityEnemy);
}

bool PlayerAttack::IsOneTimeAbility(const Ability& ability) {
    switch (ability.type) {
        case AbilityType::Aura:
        case AbilityType::Explosion:
        case AbilityType::AuraCombination:
            return true;
        // These two are one-time only if the player can't start them himself from a slot.
        case AbilityType::Enchantment:
        case AbilityType::Meteorit:
            return !ability.canBeActiveAbility;
        default:
            return false;
    }
}

/// Whether every part of the ability is executed only once, so that the ability needn't be kept.
static bool IsSpentAtOnce(const Ability& multi) {
    auto* nextGen = dynamic_cast<const AbilityNextGen*>(&multi);
    return nextGen && std::ranges::all_of(nextGen->multiAbilityExecution.executeAbilities,
                                          [](auto& entry) { return PlayerAttack::IsOneTimeAbility(*entry.ability); });
}

/// The last ability that can be an attack becomes the hero's attack. Abilities after it modify it, or are executed at
/// once.
void PlayerAttack::ArrangeAbilities() {
    if (!std::exchange(abilitiesChanged, false)) return;
    // The attack is rebuilt from the whole list each time. As it is a fresh copy, modifications
    // don't pile up on it or reach the original ability.
    attackAbility = nullptr;
    std::vector<std::shared_ptr<const Ability>> lasting;
    // The list is emptied first, so abilities added while others execute land in the new list.
    // They set `abilitiesChanged` again and have their turn in the next frame.
    for (auto& ability : std::exchange(abilities, {})) {
        // Affects only the attack chosen so far, so the order of the list matters.
        if (attackAbility) ability->Modify(*attackAbility);
        if (IsOneTimeAbility(*ability)) {
            Execute(*ability);
            continue;
        }
        if (ability->type == AbilityType::MultiAbilityExecution) {
            Execute(*ability);
            // An ability that is kept is executed again whenever the list is rearranged.
            if (!IsSpentAtOnce(*ability)) lasting.push_back(ability);
            continue;
        }
        // Additional bullets only modify the attack and never replace it.
        if (ability->type != AbilityType::BulletAddition) {
            if (ability->canBeActiveAbility) continue;  // it stays in a slot until the player uses it
            attackAbility = ability->Copy();
            onBaseAbilityChange.Raise(*attackAbility);
        }
        lasting.push_back(ability);
    }
    // Kept abilities go before newly added ones, so that the new ones can modify or replace the
    // attack.
    abilities.insert(abilities.begin(), lasting.begin(), lasting.end());
}

// A single shot is divided by the speed without bonuses: a power of 100 at speed 2 gives 50. If a
// bonus doubles the speed, each shot still has 50, and the damage per second doubles.
Attacker::PowerValue PlayerAttack::CalculatePower(float modificator, AttackType attackType, bool fromDPS,
                                                  const Combat& to) const {
    // A dead shot deals exactly the health that the target has left. For bosses it isn't even
    // rolled.
    if (!to.IsBoss() && RollDeadShot(attackType)) return {RoundPowerValue(to.hp.Value()), false, true};
    // `attackPower` is damage per second. Damage over time uses all of it, a single shot only the part for one attack.
    float value = fromDPS ? attackPower.Value() : attackPower.Value() / attackSpeed.InitialValue;
    return WithCritical(value * modificator, attackType, to);
}

void PlayerAttack::OnFrame() {
    if (animationLength < 0) return;
    lastAttackTimeAgo += Engine::Time().Delta();
    ArrangeAbilities();
    ChooseTarget();
    // Comes after ChooseTarget(), so that an attack ends in the same frame in which he starts to
    // run or loses his target.
    if (IsInAttack() && !canAttack) CancelAttack();
    if (!IsInAttack() && canAttack) attack = Run(AttackOnce());
    // Listeners hear of a target only when it changes, not each frame.
    if (announced == toAttack.target) return;
    announced = toAttack.target;
    Runtime::EventService().Battle.PlayerTargetChanged.Publish(announced.Get());
}

void PlayerAttack::ChooseTarget() {
    bool mayAttack = allowAttack && Engine::Time().Game() >= Owner().Find<Player>()->attacksFrom;
    bool stands = mayAttack && movement && movement->Direction() == glm::vec3(0);
    // `canAttack` still has the value of the last frame here, so a hero who has just stopped
    // searches anew. Otherwise he keeps a valid target and doesn't waver between enemies.
    if (stands && (!canAttack || !Target() || !Target()->CanAim() || toAttack.isTempTarget))
        toAttack = FindFullAimObject();
    canAttack = stands && Target();
}

void PlayerAttack::CancelAttack() {
    // The routine stops in the middle of a wait and never reaches its own resets, so the flags are
    // cleared here. `lastAttackTimeAgo` stays, so a short run doesn't shorten the pause between
    // shots.
    attack->Dispose();
    turn.Kill();
    isInAttackAnimation = isInAnimationPause = false;
    onCancelAttack.Raise();
}

/// Each wait ends at a frame, so a little late. All are measured from the start of the
/// attack, so that delays don't add up.
Routine PlayerAttack::AttackOnce() {
    while (attackSpeed.Value() <= 0) co_await NextFrame();  // the speed is 0 while the hero is frozen
    const float cycle = 1 / attackSpeed.Value();
    animationSpeed = std::max(1.f, animationLength / cycle);  // the animation never takes longer than one attack
    // At speed 2 a cycle lasts 0.5 seconds. If the last shot was 0.2 seconds ago, he first waits
    // another 0.3. An animation of 0.8 seconds plays at 1.6 times its speed to fit.
    const float motion = animationLength / animationSpeed, early = std::max(0.f, cycle - lastAttackTimeAgo);
    double start = Engine::Time().Game() + early;
    auto leftOf = [&start](float seconds) { return start + seconds - Engine::Time().Game(); };
    co_await Seconds(early);

    isInAttackAnimation = true;
    // The turn lasts as long as the wait below, so that he faces the target when the shot leaves.
    TurnToTarget();
    co_await Seconds(delayBeforeFire);
    lastAttackTimeAgo = 0;
    if (attackAbility) {
        Execute(*attackAbility);
        onAttack.Raise(*attackAbility);
    }

    isInAnimationPause = freezeAttack;
    const double frozenAt = Engine::Time().Game();
    while (freezeAttack) co_await EndOfFrame();
    // Moves the start by the time spent frozen, so that the rest of the animation and the pause
    // keep their full length.
    start += Engine::Time().Game() - frozenAt;
    isInAnimationPause = false;

    if (leftOf(motion) > 0) co_await Seconds(leftOf(motion));
    isInAttackAnimation = false;
    if (leftOf(cycle) > 0) co_await Seconds(leftOf(cycle));
    // The shot came `delayBeforeFire` after the start, so less than a cycle has passed since.
    // Without this, the next attack would wait for that difference too.
    lastAttackTimeAgo = cycle;
}

/// The point to look at is at least 3 units away, so that the hero doesn't spin when an enemy touches him.
void PlayerAttack::LookAtTarget() {
    // Without a target, `lookOn` keeps its last value, and a turn under way still has an aim.
    if (!Target()) return;
    glm::vec3 way = Target()->Owner().Position() - Owner().Position();
    lookOn = Owner().Position() + Common::ClampMagnitude(way, std::numeric_limits<float>::max(), 3);
}

void PlayerAttack::TurnToTarget() {
    LookAtTarget();
    auto wanted = [this] { return LookAlong(Flat(lookOn - Owner().Position())); };
    turn = TweenTo(
        *this, [this] { return Owner().Rotation(); },
        [this](glm::quat rotation) {
            if (movement) movement->Turn(rotation);
        },
        wanted(), delayBeforeFire);
    turn.Ease(Ease::OutCubic).InGameTime().OnUpdate([this, wanted] {
        // The target may move during the turn, so the aim is renewed at each update.
        LookAtTarget();
        turn.AimAt(wanted());
    });
}
