#pragma once

#include "battle/level/look/Disguise.h"
#include "battle/level/look/Sides.h"
#include "battle/level/look/WaterView.h"
#include "battle/level/map/MapItemType.h"
#include "engine/world/Template.h"

/// Everything that a world provides for its sections. Both classes of IWorldStyleData return it in this form.
struct WorldKit {
    using Choice = std::vector<std::shared_ptr<Template>>;

    std::shared_ptr<GroundLook> ground;
    std::shared_ptr<WaterSheet> water;
    std::shared_ptr<WorldStyleGlobalSideBuilder> sides;
    std::shared_ptr<Template> weather;
    /// A piece of an end wall, one cell wide; the posts beside the passage.
    std::shared_ptr<Template> wall, leftPost, rightPost;
    std::map<MapItemType, Choice> items;
    Choice longBoxes;
    std::shared_ptr<Template> sawFloor;
    const Disguise* disguise = nullptr;  ///< for sections that were designed for other worlds

    /// Gives a section its ground, the things in its SectionPlan, and its end walls.
    void Furnish(Object& section) const;
};

/// The look of a world.
class IWorldStyleData : public Asset {
public:
    /// The effect when an enemy appears: a cloud from which it emerges.
    const std::shared_ptr<Template>& PrefEnemySpawn() const { return prefEnemySpawn; }
    /// The effect when a creature appears that fights for the hero.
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

/// The look of a world whose maps consist of MapItemSection slots.
class WorldStyle : public IWorldStyleData {
public:
    WorldKit Kit() const override;
    std::shared_ptr<Template> sectionTemplate;  ///< the template on which the sections of this world are based

private:
    WorldKit::Choice spikeStatic, spikeDynamic, trap, mine, box1x1, box2x1;
    std::shared_ptr<Template> fencePilar, fenceMiddle, fencePilarMiddleStart;
    std::shared_ptr<WorldStyleGlobalSideBuilder> worldStyleGlobalSideBuilder;
    Disguise disguise;

public:
    FIELDS_WITH_BASE(WorldStyle, IWorldStyleData, sectionTemplate, spikeStatic, spikeDynamic, trap, mine, box1x1,
                     box2x1, fencePilar, fenceMiddle, fencePilarMiddleStart, worldStyleGlobalSideBuilder, disguise)
};

/// The look of a world whose sections are objects of the battle's scene.
class WorldObjects : public IWorldStyleData {
public:
    WorldKit Kit() const override;
    /// The post at the end of a fence. `angle` is the direction of the fence.
    const std::shared_ptr<Template>& GetPrefPalkaStolbik(float angle) const;

    std::shared_ptr<Template> prefSectionWall;  ///< a piece of an exit
    WorldKit::Choice customSectionWalls;

private:
    std::shared_ptr<Thicket> mapStart, mapEnd, mapMiddle;
    // One cell of an end wall, and of a fence inside the section.
    std::shared_ptr<Template> prefPalkaMiddle0, prefPalka;
    std::shared_ptr<Template> prefPalkaStolbik0, prefPalkaStolbikMinus90, prefPalkaStolbik90, prefPalkaStolbik180;
    WorldKit::Choice prefBoxBase;
    std::shared_ptr<Template> prefBox2x1, spikeStatic, spikeDynamic, trap, mine;

public:
    FIELDS_WITH_BASE(WorldObjects, IWorldStyleData, prefSectionWall, customSectionWalls, mapStart, mapEnd, mapMiddle,
                     prefPalkaMiddle0, prefPalka, prefPalkaStolbik0, prefPalkaStolbikMinus90, prefPalkaStolbik90,
                     prefPalkaStolbik180, prefBoxBase, prefBox2x1, spikeStatic, spikeDynamic, trap, mine)
};
