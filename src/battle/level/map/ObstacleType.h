#pragma once

#include "battle/level/map/MapItemType.h"
#include "engine/world/Component.h"

/// Tells a shot which kind of obstacle it has hit, for the sound. It lies on the obstacle's collider.
class ObstacleType : public Component {
public:
    MapItemType type = MapItemType::Box;

    FIELDS(ObstacleType, type)
};
