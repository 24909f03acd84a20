#pragma once

#include <string>
#include <vector>

#include "engine/flow/Routine.h"
#include "engine/world/Ref.h"

class LevelController;
class MapInfo;
class MapItemSection;
class Object;
class Player;
struct SectionData;

/// The part of a battle's set-up that depends on the kind of battle: who fights, which sections are
/// played, and where the battle begins.
class IMapPipeline {
public:
    virtual ~IMapPipeline() = default;
    /// The set-up of the battle waits until each of these three routines has ended.
    virtual Routine BeforeParse(Ref<Object> root, Ref<MapInfo> map) = 0;
    virtual Routine AfterParseSections() = 0;
    virtual Routine AfterPlayerSpawn(Ref<Player>) = 0;

    virtual std::string CharacterName() const = 0;
    /// The index of the section where the battle begins. Called after the hero has been placed on the map.
    virtual int StartPlayerSectionIndex(LevelController&) = 0;
    /// Whether the player has never got beyond the very first section of this game mode.
    virtual bool IsFirstPlay() const = 0;
    /// Chooses one of several variants of a section, and returns its index.
    virtual std::size_t GetSectionFromVariants(int sectionIndex, std::vector<SectionData>& variants) = 0;
    /// Chooses which slots are played, and in which order.
    virtual std::vector<MapItemSection*> GetSectionSequence(const std::vector<MapItemSection*>& allSections) = 0;
};
