/*
 * Keeps an enchantment running on one fighter, from its start until its changes are undone. The
 * coroutine picks the fighter; an Enchanting object makes the changes in Begin, and then, frame by
 * frame, is asked IsOver and given a Step. Changes leave their reversal in handles, so ending
 * means disposing of these, however the coroutine stops. Callbacks that want to end the
 * enchantment just set the shared flag `ends`, which the loop reads before its next step.
 */
#include "abilities/modules/EnchantmentModule.h"

#include <algorithm>

#include "abilities/AbilityNextGen.h"
#include "abilities/effects/FireEffectOnce.h"
#include "abilities/modules/AtEnd.h"
#include "abilities/modules/EnchantmentPowers.h"
#include "abilities/modules/EnchantmentStats.h"
#include "battle/actors/combat/BattleSide.h"
#include "core/Constants.h"
#include "core/variables/FloatVariable.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Time.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/world/Object.h"

// Undoing a changed full value divides by the factor again, and 200 * 0 leaves nothing to get 200
// back from. Multiplying a current value by 0 is accepted, since ChangeOf turns that into an
// amount, such as -200, which can be added back.
void EnchantmentModule::Check() const {
    for (auto& change : stats)
        if (change.action == StatsModificator::ActionType::Multiply && change.affectInitial && change.value == 0)
            throw Error("a full value can't be multiplied by 0: that can't be undone");
}

namespace {

/// One enchantment on a fighter. When this object is destroyed, even by the end of the
/// battle, it undoes all its changes.
class Enchanting {
public:
    Enchanting(const AbilityExecution& run, IAbilityEnemy& actor);
    ~Enchanting();
    /// Returns false when the fighter can't get the enchantment, for example because he already has it.
    bool Begin();
    /// Undoes all changes except one: the fighter can still walk through walls and water,
    /// since he may be inside of them.
    void End();
    bool IsInsideWall() const;
    bool IsOver() const;
    void Step(float seconds);
    float elapsed = 0;

private:
    void Switch(bool wanted, void (IAbilityEnemy::*set)(bool));
    void WalkThrough(const std::vector<int>& layers, Disposables& until);
    void ChangeSide();
    void ShowEffects();
    void StartSideEffects();
    void UpdateStats();
    bool AreAllDead() const;
    void PlaceEffect();

    const AbilityExecution& run;
    const EnchantmentModule& module;
    const EnchantmentStrength strength;
    Ref<IAbilityEnemy> actor;
    const BattleSide& side;
    const float centreHeight;

    // Shared with the callbacks, so that they don't need this object to be alive.
    std::shared_ptr<bool> ends = std::make_shared<bool>(false);
    Disposables undo, throughWalls;
    Handle held, stats;
    Ref<Object> fx;
    float untilDamage = 0;
};

Enchanting::Enchanting(const AbilityExecution& run, IAbilityEnemy& actor)
    : run(run),
      module(run.Ability->enchantment),
      strength(run.Context),
      actor(&actor),
      side(actor.BattleSide()),
      centreHeight(actor.Center().y) {}

Enchanting::~Enchanting() {
    End();
}

// Normally runs twice, from the coroutine and from the destructor. Swapping the pointers for null
// first keeps the second call from giving the effect back to the pool again.
void Enchanting::End() {
    if (auto* effect = std::exchange(fx, nullptr).Get()) run.Env->ReleaseToPool(*effect);
    if (stats) std::exchange(stats, nullptr)->Dispose();
    undo.Dispose();
    if (held) std::exchange(held, nullptr)->Dispose();
}

bool Enchanting::IsInsideWall() const {
    auto* body = actor && module.allowWalkThroughWalls ? actor->Self().Find<Collider>() : nullptr;
    // One mask for both kinds of borders: a water layer 4, for example, adds 1 << 4 = 16.
    unsigned walls = Constants::IN_LAYER_WALL_BORDERS_LM();
    for (int layer : Constants::IN_LAYER_WATTER_BORDERS()) walls |= 1u << layer;
    return body && Engine::Physics().IsInside(*body, walls);
}

bool Enchanting::Begin() {
    auto end = [ends = ends] { *ends = true; };
    // An empty handle means a refusal. It comes before any change is made, so nothing has to be
    // undone then. The callback ends the enchantment unless the fighter is dead and his abilities
    // may go on after death.
    held = actor->ApplyEnchantment(*run.Ability, module.allowMultipleUse, [end, actor = actor] {
        if (!actor || !actor->IsDead() || !actor->AllowProcessAbilitiesAfterDie()) end();
    });
    if (!held) return false;
    if (module.fxMaterial) undo += actor->Tint(*module.fxMaterial);
    Switch(module.doUnbreakable, &IAbilityEnemy::SetUnbreakable);
    Switch(module.doHidden, &IAbilityEnemy::SetHidden);
    Switch(module.doIgnoreObstaclesDamage, &IAbilityEnemy::SetCantDamageByObstacles);
    Switch(module.doStunned, &IAbilityEnemy::SetStunned);
    if (module.allowWalkThroughWalls) {
        WalkThrough(Constants::IN_LAYER_WALL_BORDERS(), throughWalls);
        WalkThrough(Constants::IN_LAYER_WATTER_BORDERS(), throughWalls);
    }
    // These layers go into `undo`, so End closes them. Only the borders above stay open longer.
    if (module.allowWalkThroughWalls || module.allowWalkThroughEnemies)
        WalkThrough(actor->CollisionLayersTarget(), undo);
    if (module.setBattleSideEnable) ChangeSide();
    AddPowers(undo, run, *actor, strength, end);
    ShowEffects();
    StartSideEffects();
    return true;
}

void Enchanting::Switch(bool wanted, void (IAbilityEnemy::*set)(bool)) {
    if (!wanted) return;
    ((*actor).*set)(true);
    undo += std::make_shared<AtEnd>([actor = actor, set] {
        if (actor) ((*actor).*set)(false);
    });
}

void Enchanting::WalkThrough(const std::vector<int>& layers, Disposables& until) {
    for (int layer : layers) {
        Engine::Physics().IgnoreLayers(side.Layer, layer);
        until +=
            std::make_shared<AtEnd>([own = side.Layer, layer] { Engine::Physics().IgnoreLayers(own, layer, false); });
    }
}

void Enchanting::ChangeSide() {
    using enum EnchantmentModule::BattleSideValue;
    undo += std::make_shared<AtEnd>([actor = actor, &side = side] {
        if (actor) actor->SetBattleSide(side);
    });
    actor->SetBattleSide(module.battleSideValue == Player1 ? BattleSide::Player1()
                         : module.battleSideValue == Enemy ? BattleSide::Enemy()
                                                           : run.Owner->BattleSide());
}

void Enchanting::ShowEffects() {
    if (module.fx) fx = &run.Env->TakeFromPool(module.fx, actor->Position());
    PlaceEffect();
    if (module.firstTimeFx)
        FollowWithEffect(*run.Env, module.firstTimeFx, DurationOf(module.firstTimeFx, 2),
                         [actor = actor]() -> std::optional<EffectPlace> {
                             if (!actor) return {};
                             return EffectPlace{Flat(actor->Position()) + glm::vec3(0, 0.5f, 0)};
                         });
}

void Enchanting::StartSideEffects() {
    for (auto& addition : module.sideEffects)
        undo += std::make_shared<AtEnd>(
            addition.Execute(run, actor.Get(), actor->Position(), actor->Position() - run.Owner->Position()));
}

// `elapsed` grows only after a frame has passed. With a used `lifeTime` of 0, the loop therefore
// ends before the first Step, though Begin has already run, including its healing.
bool Enchanting::IsOver() const {
    bool isOld = module.useLifeTime && elapsed >= module.lifeTime;
    bool isDead = !actor || (actor->IsDead() && !actor->AllowProcessAbilitiesAfterDie());
    return run.IsCancel() || *ends || isOld || isDead;
}

void Enchanting::Step(float seconds) {
    UpdateStats();
    if (module.stopExecuteRulesEnable && module.stopExecuteRuleWhenAllDead && AreAllDead()) *ends = true;
    PlaceEffect();
    // Starts at 0, so the first frame already hits. A rate of 2 then sets 0.5 seconds: with frames
    // of 0.2, the countdown goes 0.3, 0.1, -0.1, and the third frame hits. A rate of 0 sets
    // infinity, which no subtraction lowers, so no second hit follows.
    untilDamage -= seconds;
    if (untilDamage > 0 || module.damageType == DamageType::None) return;
    if (!module.DoDamage(run, *actor)) *ends = true;
    untilDamage = 1 / module.ratePerTarger;
}

/// Changes the fighter's stats while the owner's health is in the range of the enchantment, and undoes that otherwise.
void Enchanting::UpdateStats() {
    // Stays true without rules, and when the owner is gone. An owner with 30 of 120 health has 25
    // percent, which is inside a range from 0 to 50.
    bool wanted = true;
    if (module.statsEnabledRules && module.statsEnabledHP && run.Owner) {
        float health = run.Owner->HP().Value() / run.Owner->HP().InitialValue * 100;
        wanted = health >= module.statsEnabledHPRange.x && health <= module.statsEnabledHPRange.y;
    }
    // The handle also remembers whether the changes are in force. Without this check, they would
    // be made again in every frame and pile up.
    if (wanted == (stats != nullptr)) return;
    if (stats) stats->Dispose();
    stats = wanted ? ChangeStats(module.stats, *actor, strength) : nullptr;
}

bool Enchanting::AreAllDead() const {
    // An empty list counts as all dead, too.
    return std::ranges::all_of(run.Env->GetEnemies(side), [](auto* fighter) { return fighter->IsDead(); });
}

void Enchanting::PlaceEffect() {
    if (!fx) return;
    glm::vec3 place = actor->Position();
    // The centre's height was measured once, in the constructor. With 1.2 and an offset of 0.5
    // upwards, the effect stays at 1.7 and follows the fighter only sideways.
    place.y = module.fxOffsetOfCenterUse ? centreHeight : 0.5f;
    fx->SetPosition(module.fxOffsetOfCenterUse ? place + module.fxOffsetOfCenterValue : place);
}

}  // namespace

// Takes `run` by value: Enchanting keeps a reference to it over many frames, so the coroutine
// itself must own it.
Routine EnchantmentModule::Run(AbilityExecution run) {
    auto& module = run.Ability->enchantment;
    auto* actor = module.target == TargetType::Owner ? run.Owner.Get() : run.Target();
    if (!actor || actor->IsDead() || (module.denyBossEnemy && actor->IsBossEnemy())) co_return;
    Enchanting enchanting(run, *actor);
    if (!enchanting.Begin()) co_return;
    while (!enchanting.IsOver()) {
        enchanting.Step(Engine::Time().Delta());
        co_await EndOfFrame();
        enchanting.elapsed += Engine::Time().Delta();
    }
    // Undoes everything but the way through walls and water, which lasts until `enchanting` is
    // destroyed after the wait. If the fighter vanishes meanwhile, IsInsideWall returns false and
    // the wait stops.
    enchanting.End();
    while (enchanting.IsInsideWall()) co_await EndOfFrame();
}
