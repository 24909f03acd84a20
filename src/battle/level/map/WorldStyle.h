#pragma once

#include "engine/draw/Colour.h"
#include "engine/world/Template.h"

/// The look of a world. All worlds are built of the same sections; this gives them their colours.
class WorldStyle : public Asset {
public:
    Colour floor, hedge, far;
    std::vector<Colour> flowers;
    Colour wall;  ///< what closes sections
    Colour box;   ///< what stands in them
    Colour water;
    std::shared_ptr<Template> prefEnemySpawn;            ///< out of which enemies come
    std::shared_ptr<Template> prefPlayerSideEnemySpawn;  ///< and creatures that help the hero

    void Dress(Object& section) const;

    FIELDS(WorldStyle, floor, hedge, far, flowers, wall, box, water, prefEnemySpawn, prefPlayerSideEnemySpawn)
};
