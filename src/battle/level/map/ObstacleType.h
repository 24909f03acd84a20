#pragma once

#include "battle/level/map/MapItemType.h"
#include "engine/world/Component.h"

/// On the collider of an obstacle: tells a shot what it has met, so that it sounds like that.
class ObstacleType : public Component {
public:
    MapItemType type = MapItemType::Box;

    FIELDS(ObstacleType, type)
};
