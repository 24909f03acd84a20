#pragma once

#include "battle/level/map/MapItemType.h"
#include "engine/world/Component.h"

/// The kind of an obstacle, which determines the sound of a shot that hits it. It belongs
/// to the object of the collider.
class ObstacleType : public Component {
public:
    MapItemType type = MapItemType::Box;

    FIELDS(ObstacleType, type)
};
