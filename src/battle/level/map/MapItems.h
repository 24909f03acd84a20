#pragma once

#include "battle/actors/enemies/EnemyDesignerData.h"
#include "battle/level/map/WorldStyle.h"

// Components with which a battle scene describes its map.

/// The settings of the map. Their object is called "[Root]", and is the parent of all sections.
class MapInfo : public Component {
public:
    /// True: the sections are MapItemSection slots for templates; false: they are objects of the scene.
    bool isVersion2 = false;
    std::shared_ptr<IWorldStyleData> worldObjects;
    std::shared_ptr<WorldStyleGlobalSideBuilder>
        worldStyleGlobalSideBuilder;  ///< nullptr: the one of the first section's world

    FIELDS(MapInfo, isVersion2, worldObjects, worldStyleGlobalSideBuilder)
};

/// A slot for a section, which is made from the template `data`.
class MapItemSection : public Component {
public:
    int index = 0;  ///< position of the slot in the order of sections
    /// Parent of other slots, one of which is played instead of this one, except during the player's first battle.
    Ref<Object> pool;
    /// The slot that is played instead during the player's first battle; see IMapPipeline::IsFirstPlay().
    Ref<Object> firstSection;
    bool onlyLink = false;  ///< true: this slot has no section of its own, and always plays one of `pool`
    std::shared_ptr<Template> data;
    std::shared_ptr<WorldStyle> worldStyle;  ///< nullptr: the style of the map

    FIELDS(MapItemSection, index, pool, firstSection, onlyLink, data, worldStyle)
};

/// Marks the position and the direction of an enemy.
class MapItemEnemy : public Component {
public:
    std::shared_ptr<EnemyDesignerData> data;
    int level = 0;  ///< below 1: the enemy level of the section
    int wave = 1;

    /// Creates the enemy, with the strength that the section gives it.
    Enemy& Setup(int defaultLevel, const LevelSectionEnemyProgression&) const;

    FIELDS(MapItemEnemy, data, level, wave)
};

/// Marks where the hero starts.
class MapItemPlayer : public Component {
public:
    FIELDS(MapItemPlayer)
};

/// One cell of the floor. `spriteIndex` is the index of its picture in a sheet.
class MapItemTile : public Component {
public:
    glm::vec2 position{0};
    int spriteIndex = 0;

    FIELDS(MapItemTile, position, spriteIndex)
};

/// One cell of water.
class MapItemWater : public MapItemTile {
public:
    FIELDS_WITH_BASE(MapItemWater, MapItemTile)
};

/// A block of any size. Fit() applies the size to its view and its collider.
class MapItemBox : public Component {
public:
    glm::vec3 size{1};
    void Fit();
    void OnCreate() override { Fit(); }

    FIELDS(MapItemBox, size)
};
