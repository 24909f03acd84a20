#pragma once

#include <map>

#include "engine/base/Signal.h"
#include "engine/world/Component.h"

class Combat;
class ObstacleDamageTimes;

/// Hurts the hero and his helpers when they touch its object, each at most once a second.
class ObstacleCollisionDamage : public Component {
public:
    enum class DefaultDamageType { Trap, Saw, SpikeStatic, SpikeDynamic };
    /// When each fighter was last hurt.
    using Times = std::map<std::int64_t, double>;

    int damage = 0;                       ///< 0 or less: what the level says for its type
    bool localDamageTimeTracker = false;  ///< counts the pause between two hits for this hazard alone
    DefaultDamageType defaultDamageType = DefaultDamageType::Trap;
    Signal<Combat&> OnCollisionPass;

    /// Whether a touch would count right now.
    bool IsArmed() const;
    static int DefaultDamage(DefaultDamageType);

    void OnCreate() override;
    void OnTriggerEnter(Object& other) override { Touch(other); }
    void OnTriggerStay(Object& other) override { Touch(other); }
    void OnCollisionEnter(Object& other) override { Touch(other); }
    void OnCollisionStay(Object& other) override { Touch(other); }

    FIELDS(ObstacleCollisionDamage, damage, localDamageTimeTracker, defaultDamageType)

private:
    void Touch(Object&);
    Times& GlobalDamageTimes();

    Times localDamageTimes;
    Ref<ObstacleDamageTimes> shared;
};
NAMES(ObstacleCollisionDamage::DefaultDamageType, Trap, Saw, SpikeStatic, SpikeDynamic)
