#pragma once

#include "engine/draw/Colour.h"
#include "engine/world/Template.h"

/// The look of a world. All worlds are built of the same sections; this gives them their colours.
class IWorldStyleData : public Asset {
public:
    virtual const std::shared_ptr<Template>& PrefEnemySpawn() const = 0;
    virtual const std::shared_ptr<Template>& PrefPlayerSideEnemySpawn() const = 0;
};

class WorldStyle : public IWorldStyleData {
public:
    Colour floor, hedge, far;
    std::vector<Colour> flowers;
    Colour wall;  ///< what closes sections
    Colour box;   ///< what stands in them
    Colour water;
    std::shared_ptr<Template> prefEnemySpawn;            ///< out of which enemies come
    std::shared_ptr<Template> prefPlayerSideEnemySpawn;  ///< and creatures that help the hero

    const std::shared_ptr<Template>& PrefEnemySpawn() const override { return prefEnemySpawn; }
    const std::shared_ptr<Template>& PrefPlayerSideEnemySpawn() const override { return prefPlayerSideEnemySpawn; }
    void Dress(Object& section) const;

    FIELDS(WorldStyle, floor, hedge, far, flowers, wall, box, water, prefEnemySpawn, prefPlayerSideEnemySpawn)
};
