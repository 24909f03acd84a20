/*
 * Runs an enemy from its creation to its death. OnCreate fetches its parts and leaves it
 * motionless until Enable(true). From then on, OnFrame updates the speed, keeps the enemy in the
 * arena, looks for a target and lets EnableBehavior start or stop the agent and the behaviour
 * tree. The TakeDamage overloads refuse or adjust a hit before Combat handles it, LoseHealth calls
 * Die when no health is left, and OnDie leads to Fall.
 */
#include "battle/actors/enemies/Enemy.h"

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/EnemyAnimationController.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "battle/actors/enemies/EnemyDesignerData.h"
#include "battle/actors/enemies/EnemyUI.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/SectionData.h"
#include "core/Runtime.h"
#include "core/events/BattleEvents.h"
#include "core/tools/Common.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/behaviour/BehaviourTree.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "settings/schema/GameSettings.h"

// Looked up on first use and then cached, so it also works before OnCreate has run.
EnemyAttack& Enemy::Attack() const {
    if (!attack) attack = Owner().Find<EnemyAttack>();
    return *attack;
}

const BattleSide& Enemy::BattleSide() const {
    auto& attack = Attack();
    // EnemyAttack::OnCreate sets the side too, but may not have run yet.
    if (!attack.BattleSide()) attack.SetBattleSide(::BattleSide::Enemy());
    return *attack.BattleSide();
}

EnemyUI* Enemy::UI() const {
    return Owner().FindInChildren<EnemyUI>(Object::Look::All);
}

// Throws at the first part that is missing. The behaviour tree, the animation and the bars are
// optional, which is why other methods test them for null.
void Enemy::CheckParts(const Object& object) {
    auto need = [&](const void* part, const char* name) {
        if (!part) throw Error("The enemy " + object.name + " has no " + name);
    };
    need(object.Find<Enemy>(), "Enemy");
    need(object.Find<EnemyAttack>(), "EnemyAttack");
    need(object.Find<NavAgent>(), "NavAgent");
    need(object.Find<RigidBody>(), "RigidBody");
}

void Enemy::OnCreate() {
    // Stays true if CheckParts throws. Enable(true) then refuses, and Stun leaves the agent alone,
    // which would still be null.
    isBroken = true;
    CheckParts(Owner());
    isBroken = false;
    agent = Owner().Find<NavAgent>();
    rb = Owner().Find<RigidBody>();
    behaviorTree = Owner().Find<BehaviourTree>();
    animation = Owner().Find<EnemyAnimationController>();
    agent->SetEnabled(false);
    rb->kinematic = true;
    Engine::Physics().IgnoreLayers(Owner().layer, Owner().layer);  // the NavAgents keep enemies apart
    if (auto* bars = UI()) bars->Init();
    OnDie.Subscribe([this] { Fall(); });
    if (behaviorTree) OnHit.Subscribe([this](auto...) { behaviorTree->variables.Set("Hit", true); });
    movementSpeed.OnUpdate.Subscribe([this] { SyncAnimationsSpeed(); });
    attackSpeed.OnUpdate.Subscribe([this] { SyncAnimationsSpeed(); });
}

// ---- Enabling and stunning

void Enemy::Enable(bool on) {
    // The three flags only block switching on. Switching off has to work for a dead enemy too,
    // because Fall relies on it.
    if (on == enabledAI || (on && (denyAutoEnable || isDie || isBroken))) return;
    // Set before EnableBehavior(false), which reads it: the body of a disabled enemy becomes
    // kinematic, while that of a stunned one is left to physics.
    enabledAI = on;
    // A later start that is already set is kept. At game time 10 with a random 0.2, an
    // `attacksFrom` of 5 becomes 10.2, but 12 stays 12.
    if (on)  // so that a wave doesn't move in step
        attacksFrom = std::max(attacksFrom, Engine::Time().Game() + Engine::Random().Range(0.f, 0.3f));
    else
        EnableBehavior(false);
    if (auto* bars = UI()) bars->Init();
    OnEnabled.Raise(on);
    (on ? BattleEvents().EnemyEnabled : BattleEvents().EnemyDisabled).Publish(*this);
}

// The end of a stun only clears the flag; the next OnFrame switches the behaviour on again if the
// enemy has a target.
void Enemy::Stun(bool stunned) {
    isStunned = stunned;
    if (stunned && !isBroken) EnableBehavior(false);
}

void Enemy::SyncValues() {
    if (agent) agent->speed = std::max(movementSpeed.Value(), 0.f);  // effects may slow the enemy below 0
}

void Enemy::OnFrame() {
    changeTargetAgo += Engine::Time().Delta();
    if (!enabledAI) return;
    SyncValues();
    StayInArena();
    if (NeedsTarget()) ChooseTarget();
    // The test for a target also protects InitBehaviorTreeVariables, which dereferences it when
    // the tree starts.
    EnableBehavior(target && !isStunned && Engine::Time().Game() >= attacksFrom);
}

/// A strong push or a leap may take an enemy into a wall, or through it, where he falls off the floor. There, the
/// hero's shots can't reach him, and the section could never be won. Some enemies come in through a gate, so only who
/// was inside once has to stay.
void Enemy::StayInArena() {
    auto* section = agent ? CurrentMap().GetCurrentSectionData() : nullptr;
    if (!section || BattleSide() != BattleSide::Enemy()) return;
    const glm::vec3 place = Owner().Position();
    glm::vec3 farthest = section->bounds.Max();
    farthest.z = section->FarEnd();
    const glm::vec3 inside = glm::clamp(place, section->bounds.Min(), farthest);
    // The distance below ignores height, so a body that sinks through the floor within the bounds
    // is only noticed here.
    const bool falls = !rb->kinematic && place.y < -0.3f;
    const bool isOutside = falls || glm::distance(Flat(place), Flat(inside)) > 0.05f;  // more than an error of rounding
    if (!isOutside || !wasInside) return void(wasInside = wasInside || !isOutside);
    // With a greatest x of 10, an enemy at (12, -1, 3) returns to (10, 0, 3) if his z is within
    // the bounds.
    const glm::vec3 back{inside.x, std::max(place.y, 0.f), inside.z};
    // Otherwise the push that took him out would carry him out again.
    rb->velocity = {};
    Owner().SetPosition(back);
    if (agent->IsEnabled()) agent->Warp(back);
}

/// Switches the enemy's NavAgent and behaviour tree. Physics moves the body only while these are off, and only if the
/// enemy is enabled and solid.
void Enemy::EnableBehavior(bool on) {
    if (on != agent->IsEnabled()) agent->SetEnabled(on);
    rb->kinematic = on || !enabledAI || !isSolid;
    if (!behaviorTree) return;
    if (!on)
        behaviorTree->Stop();
    else if (!behaviorTree->IsRunning())
        StartTree();
}

void Enemy::StartTree() {
    InitBehaviorTreeVariables();
    SyncAnimationsSpeed();
    behaviorTree->Start();
}

// Runs at each start of the tree, so an old "Hit" is forgotten. SyncAnimationsSpeed comes
// afterwards and replaces the cooldown of 1 if the attack speed is above 0.
void Enemy::InitBehaviorTreeVariables() {
    auto& variables = behaviorTree->variables;
    variables.Set("AttackCooldown", 1.f);
    variables.Set("Hit", false);
    variables.Set("Animator", Ref<Object>(&Owner()));
    variables.Set("Target", Ref<Object>(&target->Owner()));
}

void Enemy::Fall() {
    Enable(false);
    for (auto* component : Owner().Components())
        if (dynamic_cast<Collider*>(component)) component->SetEnabled(false);
    rb->SetEnabled(false);
    if (allowDieAnimation && animation) animation->SetIsDead(true);
}

// The body's kinematic state follows at the next EnableBehavior, which OnFrame calls while the
// enemy is enabled.
void Enemy::SetSolid(bool on) {
    isSolid = on;
    for (auto* collider : Owner().FindAllInChildren<Collider>(Object::Look::All)) collider->SetEnabled(on);
}

void Enemy::ShowBars(bool on) const {
    if (auto* bars = UI()) bars->ToggleVisible(on);
}

void Enemy::SilenceInstantKill() {
    // Both overrides are set before Die, so that whatever runs during the death already finds
    // them.
    overrideSilence = true;
    overrideCoinsCount = -1;
    Die();
    for (auto* child : Owner().Children()) child->SetActive(false);
}

void Enemy::DoHello() {
    if (canHello && animation) animation->DoHello();
}

// ---- Choosing a target

bool Enemy::NeedsTarget() const {
    constexpr float longest = 3;  // in seconds; then the enemy looks for a nearer target
    if (!target || !target->CanAim() || changeTargetAgo > longest) return true;
    // Drops a target that now fights on this enemy's own side. Sides are compared by address, not
    // by content.
    return targetsAttack && targetsAttack->BattleSide() == &BattleSide();
}

void Enemy::ChooseTarget() {
    // May find nobody. The behaviour then stays off, and NeedsTarget asks for a new search in the
    // next frame.
    target = Attack().FindAimObject();
    targetsAttack = target ? target->Owner().Find<Attacker>() : nullptr;
    changeTargetAgo = 0;
    if (behaviorTree) behaviorTree->variables.Set("Target", Ref<Object>(target ? &target->Owner() : nullptr));
}

// ---- Health, power and speeds

void Enemy::SyncSettings(const EnemyStats& stats) {
    auto& global = Runtime::GameSettings().data;
    hp.SyncValue(stats.health.Value());
    power.SyncValue(stats.damage.Value());
    movementSpeed.SyncValue(stats.movementSpeed.Value() * global.globalMovementSpeedMultiplicator);
    attackSpeed.SyncValue(stats.attackSpeed.Value() * global.globalAbilitySpeedMultiplicator);
    missPercent.SyncValue(stats.missChance.Value());
}

/// Slows down or speeds up the animations together with the enemy's movement and attack speeds.
void Enemy::SyncAnimationsSpeed() {
    auto pace = [](const IFloatVariable& speed) {
        // Changes of up to 0.01 count as none and give exactly 1, which the test `running == 1`
        // below depends on.
        if (std::abs(speed.Value() - speed.InitialValue) <= 0.01f) return 1.f;
        return std::max(0.f, Common::ValueMinusPercent(1, Common::PercentChange(speed.InitialValue, speed.Value())));
    };
    // An attack speed of 2 gives a cooldown of 0.5. At 0 or below, the last cooldown stays, which
    // avoids dividing by zero.
    if (behaviorTree && attackSpeed.Value() > 0) behaviorTree->variables.Set("AttackCooldown", 1 / attackSpeed.Value());
    if (!animation) return;
    float running = pace(movementSpeed), byNature = animation->initialRunSpeed;
    // An animation with a run speed of its own near 0 plays at 1 while the pace is unchanged.
    // Otherwise its own speed is scaled: 1.2 at a pace of 0.5 gives 0.6.
    animation->SetRunSpeed(running == 1 && std::abs(byNature) < 0.1f ? 1 : byNature * running);
    animation->SetAttackSpeed(animation->initialAttackSpeed * pace(attackSpeed));
}

// ---- Taking hits

IDamageResult Enemy::TakeDamage(const std::string& sourceId, Attacker& from, float modificator, bool fromDPS,
                                AttackType attackType) {
    if (!enabledAI && !isStunned) return DamageResultNone;
    return Combat::TakeDamage(sourceId, from, modificator, fromDPS, attackType);
}

/// Adds the hero's bonuses against bosses or, for any other enemy, those against enemies that aren't bosses.
IDamageResult Enemy::TakeDamage(const std::string& sourceId, Attacker* from, Attacker::PowerValue power,
                                AttackType attackType) {
    if (auto* hero = dynamic_cast<PlayerAttack*>(from)) {
        bool boss = IsBoss();
        float plus = (boss ? hero->attackPlusForBoss : hero->attackPlusForNoneBoss).Value();
        float times = (boss ? hero->multipleAttackPlusForBoss : hero->multipleAttackPlusForNoneBoss).Value();
        // The flat bonus is multiplied too, but the critical one isn't. A power of 20 with 5 more
        // and 0.5 times gives 37.5; a critical bonus of 10 makes it 47.5 before rounding.
        float value = (plus + float(power.value)) * (1 + times);
        if (power.isCritical) value += hero->criticalPlusDamage.Value();
        power.value = Attacker::RoundPowerValue(value);
    }
    return Combat::TakeDamage(sourceId, from, power, attackType);
}

void Enemy::LoseHealth(float lost) {
    float before = hp.Value();
    hp.SetValue(std::max(before - lost, 0.f));
    // Reports what was really lost: an enemy with 30 health who is hit for 50 publishes -30. This
    // comes before the events of his death.
    RaiseHPDeltaEvent(hp.Value() - before);
    if (hp.Value() <= 0) Die();
}

void Enemy::RaiseHitEvent(const HitEventData& hit) {
    BattleEvents().EnemyHit.Publish(hit);
}

void Enemy::RaiseHPDeltaEvent(float delta) {
    BattleEvents().EnemyHPDelta.Publish({*this, delta});
}

// Listeners of EnemyDie hear of the death first and get just the enemy; those of GenericDieEnemy
// follow with the full death data.
void Enemy::RaiseDieEvent(const DieEventData& death) {
    BattleEvents().EnemyDie.Publish(*this);
    BattleEvents().GenericDieEnemy.Publish(death);
}
