#pragma once

#include <optional>
#include <string>
#include <vector>

#include "battle/actors/combat/Attacker.h"
#include "battle/actors/combat/CombatEvents.h"
#include "core/variables/FloatVariable.h"
#include "engine/world/Object.h"

/// A fighter: the hero or an enemy. Hits take its health; without health it dies.
class Combat : public Component {
public:
    std::string BaseName;                                                ///< name of the hero or of the kind of enemy
    RuntimeFloatVariable hp{IFloatVariable::RoundModeType::Trunk, 100};  ///< health; InitialValue is the full health
    RuntimeFloatVariable missPercent{IFloatVariable::RoundModeType::None};
    bool isDie = false;
    Ref<Attacker> lastAttacker;  ///< who hit it last; nullptr after a hit by a hazard of the level
    bool cantDamageByObstacles = false;
    /// The moment of game time from which the fighter attacks. Until then it only stands there, and the player sees who
    /// is where.
    double attacksFrom = 0;
    /// Number of coins that jump out when it dies; 0: as many as usual; below 0: none. They are only an effect.
    int overrideCoinsCount = 0;
    bool overrideSilence = false;

    Signal<> OnBeforeDie, OnDie, OnResurrect, BeforeDestroy;
    Signal<bool> OnEnabled;
    Signal<float, AttackType, bool> OnHit;

    virtual bool CanAim() const = 0;  ///< whether others can aim at this fighter
    /// Whether this fighter takes part in the fight. Component::SetEnabled() doesn't change that.
    virtual bool Enabled() const = 0;
    virtual void Enable(bool) = 0;
    bool IsBoss() const;
    virtual bool IsPlayer() const { return false; }

    /// Applies one hit.
    virtual IDamageResult TakeDamage(const std::string& sourceId, Attacker* from, Attacker::PowerValue, AttackType);
    /// Like the TakeDamage() above, but `from` calculates the power of the hit.
    virtual IDamageResult TakeDamage(const std::string& sourceId, Attacker& from, float modificator, bool fromDPS,
                                     AttackType);
    void Heal(int value);
    void HealPercent(float part);  ///< 0.25 is a quarter of the full health
    void Die();
    void Resurrect();
    void AddImpact(glm::vec3 direction, float force);

    /// Changes a hit before it lands, or drops it by returning nothing. Middlewares run in the order in which they were
    /// added, each until its handle is disposed. A "dead shot", which takes all health, isn't shown to them.
    using DamageMiddleware = std::function<std::optional<HitEventData>(const HitEventData&)>;
    Handle AddDamageMiddleware(DamageMiddleware);

    void OnDestroy() override { BeforeDestroy.Raise(); }

protected:
    virtual void RaiseHitEvent(const HitEventData&) = 0;
    virtual void RaiseHPDeltaEvent(float delta) = 0;
    virtual void RaiseDieEvent(const DieEventData&) = 0;

private:
    struct Middleware;
    std::optional<HitEventData> Filter(HitEventData) const;
    void RaiseHealEvent(int value);

    std::vector<std::shared_ptr<Middleware>> DamageMiddlewares;
    bool isDying = false;

public:
    FIELDS(Combat, BaseName)
};
