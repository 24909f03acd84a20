#pragma once

#include <array>

#include "battle/level/map/MapItemType.h"
#include "engine/world/Component.h"

/// A hazard that moves or switches on and off. It works only while the hero is in its section. The name of
/// its class determines its sounds.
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
    void OnCharge();     ///< publishes that the hazard begins to do damage
    void OnDischarge();  ///< publishes that the hazard stops doing damage

private:
    bool isActive = false;
};

/// A hazard that does no damage at certain times, for example while its spikes are down.
class ObstaclesDamageSupport {
public:
    virtual ~ObstaclesDamageSupport() = default;
    virtual bool CanDamage() const = 0;
};
