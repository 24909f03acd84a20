#pragma once

#include "battle/level/look/Disguise.h"
#include "battle/level/look/Sides.h"
#include "battle/level/look/WaterView.h"
#include "battle/level/map/MapItemType.h"
#include "engine/world/Template.h"

/// Everything that a world provides for its sections, whichever subclass of IWorldStyleData describes the world.
struct WorldKit {
    using Choice = std::vector<std::shared_ptr<Template>>;

    std::shared_ptr<GroundLook> ground;
    std::shared_ptr<WaterSheet> water;
    std::shared_ptr<WorldStyleGlobalSideBuilder> sides;
    std::shared_ptr<Template> weather;
    /// A piece, one cell wide, of the walls beside a section's exit; the posts between these walls and the passage.
    std::shared_ptr<Template> wall, leftPost, rightPost;
    std::map<MapItemType, Choice> items;
    Choice longBoxes;
    std::shared_ptr<Template> sawFloor;
    const Disguise* disguise = nullptr;  ///< for sections that were designed for other worlds

    /// Gives a section its ground and water, the things in its SectionPlan, and the walls beside its exit. Closes the
    /// first section at its start.
    void Furnish(Object& section) const;
};

/// The look of a world: what its two descriptions, WorldStyle and WorldObjects, have in common.
class IWorldStyleData : public Asset {
public:
    /// The effect when an enemy appears: a cloud from which it emerges.
    const std::shared_ptr<Template>& PrefEnemySpawn() const { return prefEnemySpawn; }
    /// The effect when a creature appears that an ability has summoned.
    const std::shared_ptr<Template>& PrefPlayerSideEnemySpawn() const { return prefPlayerSideEnemySpawn; }
    virtual WorldKit Kit() const = 0;

    std::shared_ptr<GroundLook> tiles;
    std::shared_ptr<WaterSheet> waterTex;

protected:
    std::shared_ptr<Template> prefEnemySpawn, prefPlayerSideEnemySpawn;
    std::shared_ptr<Template> water, saw, sawFloor, lazer;
    std::shared_ptr<Template> weather;  // an effect such as falling snow

public:
    FIELDS(IWorldStyleData, tiles, waterTex, prefEnemySpawn, prefPlayerSideEnemySpawn, water, saw, sawFloor, lazer,
           weather)
};

/// The look of a world. Unlike WorldObjects, it can have several templates for each kind of hazard, and can disguise
/// sections that were made for another world.
class WorldStyle : public IWorldStyleData {
public:
    WorldKit Kit() const override;
    std::shared_ptr<Template> sectionTemplate;  ///< the template of this world's sections; the code doesn't use it

private:
    WorldKit::Choice spikeStatic, spikeDynamic, trap, mine, box1x1, box2x1;
    std::shared_ptr<Template> fencePilar, fenceMiddle, fencePilarMiddleStart;
    std::shared_ptr<WorldStyleGlobalSideBuilder> worldStyleGlobalSideBuilder;
    Disguise disguise;

public:
    FIELDS_WITH_BASE(WorldStyle, IWorldStyleData, sectionTemplate, spikeStatic, spikeDynamic, trap, mine, box1x1,
                     box2x1, fencePilar, fenceMiddle, fencePilarMiddleStart, worldStyleGlobalSideBuilder, disguise)
};

/// The look of a world. Unlike WorldStyle, it has one template for each kind of hazard, and can't disguise sections of
/// another world.
class WorldObjects : public IWorldStyleData {
public:
    WorldKit Kit() const override;
    /// The post at the end of a fence. `angle` is the direction of the fence.
    const std::shared_ptr<Template>& GetPrefPalkaStolbik(float angle) const;

    std::shared_ptr<Template> prefSectionWall;  ///< a piece of an exit; no battle uses it
    WorldKit::Choice customSectionWalls;

private:
    std::shared_ptr<Thicket> mapStart, mapEnd, mapMiddle;
    // One cell of the walls beside an exit, and of a fence inside the section.
    std::shared_ptr<Template> prefPalkaMiddle0, prefPalka;
    std::shared_ptr<Template> prefPalkaStolbik0, prefPalkaStolbikMinus90, prefPalkaStolbik90, prefPalkaStolbik180;
    WorldKit::Choice prefBoxBase;
    std::shared_ptr<Template> prefBox2x1, spikeStatic, spikeDynamic, trap, mine;

public:
    FIELDS_WITH_BASE(WorldObjects, IWorldStyleData, prefSectionWall, customSectionWalls, mapStart, mapEnd, mapMiddle,
                     prefPalkaMiddle0, prefPalka, prefPalkaStolbik0, prefPalkaStolbikMinus90, prefPalkaStolbik90,
                     prefPalkaStolbik180, prefBoxBase, prefBox2x1, spikeStatic, spikeDynamic, trap, mine)
};
