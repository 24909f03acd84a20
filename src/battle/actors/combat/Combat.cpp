/*
 * Keeps a fighter's health and tells the rest of the game about each change. A hit passes the
 * middlewares and the miss roll, then lowers the health, raises its events and, at zero, leads to
 * Die(). Healing and resurrection raise the health again, up to InitialValue. The Raise...Event()
 * methods of the subclasses decide how hits, changes of health and deaths are published.
 */
#include "battle/actors/combat/Combat.h"

#include <algorithm>

#include "battle/actors/combat/ImpactReceiver.h"
#include "battle/actors/enemies/EnemyBoss.h"
#include "core/Runtime.h"
#include "core/events/BattleEvents.h"
#include "core/tools/Common.h"
#include "engine/base/Number.h"

// Disposing the handle only sets a flag, so a middleware can be disposed while Filter() is
// running; the entry itself is removed by a later AddDamageMiddleware().
struct Combat::Middleware : IDisposable {
    DamageMiddleware filter;
    bool isOver = false;
    void Dispose() override { isOver = true; }
};

bool Combat::IsBoss() const {
    auto* marker = Owner().Find<EnemyBoss>();
    return marker && marker->IsEnabled();
}

Handle Combat::AddDamageMiddleware(DamageMiddleware filter) {
    std::erase_if(DamageMiddlewares, [](auto& known) { return known->isOver; });
    DamageMiddlewares.push_back(std::make_shared<Middleware>());
    DamageMiddlewares.back()->filter = std::move(filter);
    return DamageMiddlewares.back();
}

std::optional<HitEventData> Combat::Filter(HitEventData hit) const {
    for (auto& middleware : std::vector(DamageMiddlewares)) {  // a copy, since a middleware may add others
        // Tested on each step, since an earlier middleware may have ended this one during the same
        // hit.
        if (middleware->isOver) continue;
        auto changed = middleware->filter(hit);
        if (!changed) return {};
        // The next middleware sees the changed hit: if one halves 10 to 5 and the next takes off
        // 2, 3 remains.
        hit = *changed;
    }
    return hit;
}

/// The damage of a hit is found in this order: the attacker's power, which can be critical (CalculatePower() of
/// Attacker or PlayerAttack); the hero's bonuses against bosses or against other enemies (Enemy::TakeDamage()); what
/// shields and other middlewares change (Filter()). Then the hit can still miss. A dead shot skips the middlewares and
/// never misses.
IDamageResult Combat::TakeDamage(const std::string& sourceId, Attacker* from, Attacker::PowerValue power,
                                 AttackType attackType) {
    HitEventData hit{from, this, power.value, attackType, power.isCritical, power.isDeadShot, sourceId};
    if (!hit.isDeadShot) {
        auto filtered = Filter(hit);
        // A hit that was dropped or reduced to nothing ends here, without a miss roll or an event.
        if (!filtered || filtered->value <= 0) return DamageResultNone;
        hit = *filtered;
        bool misses = Common::IsRandom(missPercent.Value());
        if (misses && hit.attackType == AttackType::Default) {
            auto& channel = IsPlayer() ? BattleEvents().MissPlayer : BattleEvents().MissEnemy;
            channel.Publish({from, *this, float(hit.value), hit.attackType, hit.isCritical});
            return DamageResultNone;
        }
    }
    // Hits on a fighter that is already dead don't replace the attacker on record.
    if (!isDie) lastAttacker = hit.from;
    float before = hp.Value();
    // Health stops at 0. With 30 left, a hit of 50 reports a change of -30, while OnHit still gets
    // 50.
    hp.SetValue(std::max(before - float(hit.value), 0.f));
    OnHit.Raise(float(hit.value), hit.attackType, false);
    RaiseHitEvent(hit);
    RaiseHPDeltaEvent(hp.Value() - before);
    if (hit.isCritical) BattleEvents().CameraShake.Publish(CamShakeType::Default);
    if (!isDie && hp.Value() <= 0) Die();
    return DamageResultSome;
}

IDamageResult Combat::TakeDamage(const std::string& sourceId, Attacker& from, float modificator, bool fromDPS,
                                 AttackType attackType) {
    return TakeDamage(sourceId, &from, from.CalculatePower(modificator, attackType, fromDPS, *this), attackType);
}

void Combat::RaiseHealEvent(int value) {
    if (value > 0) (IsPlayer() ? BattleEvents().HealPlayer : BattleEvents().HealEnemy).Publish({*this, value});
}

void Combat::Heal(int value) {
    float healed = std::min(hp.Value() + float(value), hp.InitialValue);
    // Taken from the limited sum, so at 90 of 100 a heal of 20 is reported as 10.
    int delta = Attacker::RoundPowerValue(healed - hp.Value());
    hp.SetValue(healed);
    RaiseHPDeltaEvent(float(delta));
    RaiseHealEvent(delta);
}

void Combat::HealPercent(float part) {
    int amount = ToInt(hp.InitialValue * part);
    hp.SetValue(std::min(hp.Value() + float(amount), hp.InitialValue));
    RaiseHPDeltaEvent(float(amount));
    RaiseHealEvent(amount);
}

void Combat::Die() {
    // isDying stops a subscriber of OnBeforeDie from starting a second death, since isDie is still
    // false at that point.
    if (isDying || isDie) return;
    isDying = true;
    OnBeforeDie.Raise();
    isDie = true;
    RaiseDieEvent({*this, {overrideCoinsCount, overrideSilence}});
    OnDie.Raise();
    isDying = false;
}

void Combat::Resurrect() {
    // Health and isDie are restored before the events, so subscribers already see a living
    // fighter.
    hp.SetValue(hp.InitialValue);
    isDie = false;
    if (IsPlayer()) BattleEvents().ResurrectPlayer.Publish({*this});
    OnResurrect.Raise();
}

void Combat::AddImpact(glm::vec3 direction, float force) {
    // A fighter without an ImpactReceiver isn't pushed.
    if (auto* receiver = Owner().Find<ImpactReceiver>()) receiver->AddImpact(direction, force);
}
