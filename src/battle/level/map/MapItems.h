#pragma once

#include "battle/actors/enemies/EnemyDesignerData.h"
#include "battle/level/map/WorldStyle.h"

// Components by which a battle scene describes its map.

/// The settings of the map. It lies on the object called "[Root]", which holds all sections.
class MapInfo : public Component {
public:
    bool isVersion2 = false;  ///< its sections are slots for templates; otherwise they stand in the scene
    std::shared_ptr<IWorldStyleData> worldObjects;
    std::shared_ptr<WorldStyleGlobalSideBuilder>
        worldStyleGlobalSideBuilder;  ///< none: that of its first section's world

    FIELDS(MapInfo, isVersion2, worldObjects, worldStyleGlobalSideBuilder)
};

/// A slot for a section.
class MapItemSection : public Component {
public:
    int index = 0;             ///< its place in the order of sections
    Ref<Object> pool;          ///< other slots lie below it; one of them is played instead of this one
    Ref<Object> firstSection;  ///< the slot that is played instead while IMapPipeline::IsFirstPlay()
    bool onlyLink = false;     ///< it has no section of its own, and plays one of its pool
    std::shared_ptr<Template> data;
    std::shared_ptr<WorldStyle> worldStyle;  ///< none: the map's

    FIELDS(MapItemSection, index, pool, firstSection, onlyLink, data, worldStyle)
};

/// Marks the place and the direction of an enemy.
class MapItemEnemy : public Component {
public:
    std::shared_ptr<EnemyDesignerData> data;
    int level = 0;  ///< below 1: as the section says
    int wave = 1;

    FIELDS(MapItemEnemy, data, level, wave)
};

/// Marks where the hero starts.
class MapItemPlayer : public Component {
public:
    FIELDS(MapItemPlayer)
};

/// One cell of the floor, and which tile of its sheet shows it.
class MapItemTile : public Component {
public:
    glm::vec2 position{0};
    int spriteIndex = 0;

    FIELDS(MapItemTile, position, spriteIndex)
};

/// The same for a cell of water.
class MapItemWater : public MapItemTile {
public:
    FIELDS_WITH_BASE(MapItemWater, MapItemTile)
};

/// A block of any size, which holds for its view and its collider.
class MapItemBox : public Component {
public:
    glm::vec3 size{1};
    void Fit();
    void OnCreate() override { Fit(); }

    FIELDS(MapItemBox, size)
};
