#pragma once

#include <optional>
#include <string>
#include <vector>

#include "battle/actors/combat/Attacker.h"
#include "battle/actors/combat/CombatEvents.h"
#include "core/variables/FloatVariable.h"
#include "engine/world/Object.h"

/// A fighter: it has health, is hit and healed, and dies once. The hero and every enemy are one.
class Combat : public Component {
public:
    std::string BaseName;                                                ///< the hero's or the enemy kind's
    RuntimeFloatVariable hp{IFloatVariable::RoundModeType::Trunk, 100};  ///< its InitialValue is the most it can be
    RuntimeFloatVariable missPercent{IFloatVariable::RoundModeType::None};
    bool isDie = false;
    bool cantDamageByObstacles = false;
    int overrideCoinsCount = 0;  ///< see VisualData
    bool overrideSilence = false;

    Signal<> OnBeforeDie, OnDie, OnResurrect, BeforeDestroy;
    Signal<bool> OnEnabled;
    Signal<float, AttackType, bool> OnHit;

    virtual bool CanAim() const = 0;  ///< it can be chosen as a target
    /// Whether it takes part in the fight. Component::SetEnabled() is another thing.
    virtual bool Enabled() const = 0;
    virtual void Enable(bool) = 0;
    bool IsBoss() const;
    virtual bool IsPlayer() const { return false; }

    /// One hit. Returns whether it did anything.
    virtual bool TakeDamage(const std::string& sourceId, Attacker* from, Attacker::PowerValue, AttackType);
    /// The same, as strong as the attacker makes it.
    virtual bool TakeDamage(const std::string& sourceId, Attacker& from, float modificator, bool fromDPS, AttackType);
    void Heal(int value);
    void HealPercent(float part);  ///< 0.25 is a quarter of the full health
    void Die();
    void Resurrect();
    void AddImpact(glm::vec3 direction, float force);

    /// Changes hits before they land, or drops them; in the order in which they were added, until the handle ends it.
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
