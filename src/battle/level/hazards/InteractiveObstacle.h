#pragma once

#include <array>

#include "battle/level/map/MapItemType.h"
#include "engine/world/Component.h"

/// A hazard that moves or switches. It works only while the hero is in its section. Its sounds are found by the name of
/// its class.
class InteractiveObstacle : public Component {
public:
    static constexpr std::array allowedTypes{MapItemType::Saw, MapItemType::Trap, MapItemType::SpikeDynamic,
                                             MapItemType::Mine, MapItemType::Lazer};
    bool IsActive() const { return isActive; }
    void Activate();
    void Deactivate();

    void OnDestroy() override;

protected:
    virtual void InternalOnActivate() = 0;
    virtual void InternalOnDeactivate() = 0;
    void OnCharge();     ///< publishes that it begins to hurt, or fires
    void OnDischarge();  ///< publishes that it stops

private:
    bool isActive = false;
};

/// A hazard whose touch is harmless at times.
class ObstaclesDamageSupport {
public:
    virtual ~ObstaclesDamageSupport() = default;
    virtual bool CanDamage() const = 0;
};
