#pragma once

#include "battle/actors/enemies/EnemyDesignerData.h"
#include "battle/level/map/WorldStyle.h"

// What content writes into the scene of a battle, for the map to be read from.

/// On the object called "[Root]", which holds all sections.
class MapInfo : public Component {
public:
    bool isVersion2 = false;  ///< its sections are slots for templates; otherwise they stand there themselves
    std::shared_ptr<IWorldStyleData> worldObjects;
    std::shared_ptr<WorldStyleGlobalSideBuilder>
        worldStyleGlobalSideBuilder;  ///< none: that of its first section's world

    FIELDS(MapInfo, isVersion2, worldObjects, worldStyleGlobalSideBuilder)
};

/// A slot for a section.
class MapItemSection : public Component {
public:
    int index = 0;             ///< where it comes on the way
    Ref<Object> pool;          ///< other slots lie below it; one of them is played instead of this one
    Ref<Object> firstSection;  ///< the one that a player meets who hasn't come far yet
    bool onlyLink = false;     ///< it has no section of its own
    std::shared_ptr<Template> data;
    std::shared_ptr<WorldStyle> worldStyle;  ///< none: the map's

    FIELDS(MapItemSection, index, pool, firstSection, onlyLink, data, worldStyle)
};

/// An enemy will stand here, turned like this.
class MapItemEnemy : public Component {
public:
    std::shared_ptr<EnemyDesignerData> data;
    int level = 0;  ///< below 1: as the section says
    int wave = 1;

    FIELDS(MapItemEnemy, data, level, wave)
};

/// Where the hero starts.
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

/// A block of any size: what can be seen of it and what can't be walked through are the same.
class MapItemBox : public Component {
public:
    glm::vec3 size{1};
    void Fit();
    void OnCreate() override { Fit(); }

    FIELDS(MapItemBox, size)
};
