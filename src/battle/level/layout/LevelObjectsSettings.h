#pragma once

#include "battle/level/map/WorldStyle.h"
#include "engine/physics/Collider.h"
#include "settings/schema/WorldType.h"

enum class MapPartType { Start, Middle, Left, Right, End };
NAMES(MapPartType, Start, Middle, Left, Right, End)

/// A prefabricated part of a map, with colliders that connect it with other parts. No scene of the game uses it.
class MapPart : public Component {
public:
    MapPartType partType = MapPartType::Start;
    Ref<BoxCollider> floor;
    std::vector<Ref<Collider>> navMeshStartFloors, navMeshEndFloors;
    Ref<BoxCollider> sectionStart, sectionEnd, topWall, backWall, trigger;
    std::vector<Ref<BoxCollider>> sideWalls;

    ::Bounds Bounds() const { return floor ? floor->Bounds() : ::Bounds(); }
    float Height() const { return Bounds().Size().z; }  ///< length in the direction in which the hero walks

    FIELDS(MapPart, partType, floor, navMeshStartFloors, navMeshEndFloors, sectionStart, sectionEnd, topWall, backWall,
           trigger, sideWalls)
};

/// The templates for building a map from a map file. Battles use the maps in their scenes instead.
class LevelObjectsSettings : public Asset {
public:
    struct ByWorld {
        WorldType world = WorldType::Forest;
        std::shared_ptr<WorldObjects> objects;
        FIELDS(ByWorld, world, objects)
    };
    std::shared_ptr<Template> mapStart, mapEnd, mapLeft, mapRight, mapMiddle;  ///< each template must have a MapPart
    std::shared_ptr<Template> prefBoxContainer, prefFenceContainer, prefWaterContainer, prefWaterBase;
    std::shared_ptr<Thicket> mapSideMat;
    std::shared_ptr<Template> mapSideStart, mapSideMiddle, mapSideEnd;
    std::vector<ByWorld> objectsByWorlds, objectsByDungeon;

    FIELDS(LevelObjectsSettings, mapStart, mapEnd, mapLeft, mapRight, mapMiddle, prefBoxContainer, prefFenceContainer,
           prefWaterContainer, prefWaterBase, mapSideMat, mapSideStart, mapSideMiddle, mapSideEnd, objectsByWorlds,
           objectsByDungeon)
};
