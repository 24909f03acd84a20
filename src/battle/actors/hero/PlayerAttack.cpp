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

/// Percentages are of the figures without gear, however much he wears. More health also raises the full health.
static void AddGearToStats(const EquipData::Gears& worn, IAbilityEnemy& hero) {
    std::map<IFloatVariable*, float> raises;
    for (auto& piece : worn)
        for (auto& effect : piece->gear->modificators)
            for (auto* stat : effect.StatsToChange(hero))
                if (effect.IsPermanent())
                    raises[stat] += effect.Raise(*stat, piece->properties.quality, piece->properties.level);
    for (auto [stat, raise] : raises) stat->SetValue(stat->InitialValue + raise);
    hero.HP().SyncValue(hero.HP().Value());
}

void PlayerAttack::OnSyncSettings(PlayerSettingsSync& settings) {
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
        case AbilityType::Enchantment:
        case AbilityType::Meteorit:
            return !ability.canBeActiveAbility;
        default:
            return false;
    }
}

/// Whether every part of the ability is executed only once, so that it needn't be kept.
static bool IsSpentAtOnce(const Ability& multi) {
    auto* nextGen = dynamic_cast<const AbilityNextGen*>(&multi);
    return nextGen && std::ranges::all_of(nextGen->multiAbilityExecution.executeAbilities,
                                          [](auto& entry) { return PlayerAttack::IsOneTimeAbility(*entry.ability); });
}

/// The last ability that is an attack of its own becomes the hero's; those after it may change it.
void PlayerAttack::ArrangeAbilities() {
    if (!std::exchange(abilitiesChanged, false)) return;
    attackAbility = nullptr;
    std::vector<std::shared_ptr<const Ability>> lasting;
    for (auto& ability : std::exchange(abilities, {})) {
        if (attackAbility) ability->Modify(*attackAbility);
        if (IsOneTimeAbility(*ability)) {
            Execute(*ability);
            continue;
        }
        if (ability->type == AbilityType::MultiAbilityExecution) {
            Execute(*ability);
            if (!IsSpentAtOnce(*ability)) lasting.push_back(ability);
            continue;
        }
        if (ability->canBeActiveAbility) continue;  // it waits in a slot until the player wants it
        if (ability->type != AbilityType::BulletAddition) {
            attackAbility = ability->Copy();
            onBaseAbilityChange.Raise(*attackAbility);
        }
        lasting.push_back(ability);
    }
    abilities.insert(abilities.begin(), lasting.begin(), lasting.end());
}

Attacker::PowerValue PlayerAttack::CalculatePower(float modificator, AttackType attackType, bool fromDPS,
                                                  const Combat& to) const {
    if (!to.IsBoss() && RollDeadShot(attackType)) return {RoundPowerValue(to.hp.Value()), false, true};
    // `attackPower` is damage per second. Damage over time uses all of it, and a shot its share.
    float value = fromDPS ? attackPower.Value() : attackPower.Value() / attackSpeed.InitialValue;
    return WithCritical(value * modificator, attackType, to);
}

void PlayerAttack::OnFrame() {
    ArrangeAbilities();
    if (animationLength < 0) return;
    lastAttackTimeAgo += Engine::Time().Delta();
    ChooseTarget();
    if (IsInAttack() && !canAttack) CancelAttack();
    if (!IsInAttack() && canAttack) attack = Run(AttackOnce());
    if (announced == toAttack.target) return;
    announced = toAttack.target;
    Runtime::EventService().Battle.PlayerTargetChanged.Publish(announced.Get());
}

void PlayerAttack::ChooseTarget() {
    bool stands = allowAttack && movement && movement->Direction() == glm::vec3(0);
    if (stands && (!canAttack || !Target() || !Target()->CanAim() || toAttack.isTempTarget))
        toAttack = FindFullAimObject();
    canAttack = stands && Target();
}

void PlayerAttack::CancelAttack() {
    attack->Dispose();
    turn.Kill();
    isInAttackAnimation = isInAnimationPause = false;
    onCancelAttack.Raise();
}

/// Each wait ends on a frame, a little late. They all count from the cycle's start, so that the delays don't add up.
Routine PlayerAttack::AttackOnce() {
    while (attackSpeed.Value() <= 0) co_await NextFrame();  // frozen: until his speed comes back
    const float cycle = 1 / attackSpeed.Value();
    animationSpeed = std::max(1.f, animationLength / cycle);  // the motion never lasts longer than the cycle
    const float motion = animationLength / animationSpeed, early = std::max(0.f, cycle - lastAttackTimeAgo);
    double start = Engine::Time().Game() + early;
    auto leftOf = [&start](float seconds) { return start + seconds - Engine::Time().Game(); };
    co_await Seconds(early);

    isInAttackAnimation = true;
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
    start += Engine::Time().Game() - frozenAt;
    isInAnimationPause = false;

    if (leftOf(motion) > 0) co_await Seconds(leftOf(motion));
    isInAttackAnimation = false;
    if (leftOf(cycle) > 0) co_await Seconds(leftOf(cycle));
    lastAttackTimeAgo = cycle;
}

/// The point is at least 3 units away, so that the hero doesn't spin when an enemy touches him.
void PlayerAttack::LookAtTarget() {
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
        LookAtTarget();
        turn.AimAt(wanted());
    });
}
