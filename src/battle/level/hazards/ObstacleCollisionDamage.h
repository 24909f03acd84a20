#pragma once

#include <map>

#include "engine/base/Signal.h"
#include "engine/world/Component.h"

class Combat;
class ObstacleDamageTimes;

/// Damages the hero and his helpers when they touch this object, at most once per second each.
class ObstacleCollisionDamage : public Component {
public:
    enum class DefaultDamageType { Trap, Saw, SpikeStatic, SpikeDynamic };
    /// When each fighter was last damaged, by the id of the fighter's object.
    using Times = std::map<std::int64_t, double>;

    int damage = 0;  ///< 0 or less: the level's damage for `defaultDamageType`
    /// True: this hazard can damage a fighter even if another hazard did so less than a second ago.
    bool localDamageTimeTracker = false;
    DefaultDamageType defaultDamageType = DefaultDamageType::Trap;
    Signal<Combat&> OnCollisionPass;

    /// Whether touching the hazard does damage at the moment.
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
