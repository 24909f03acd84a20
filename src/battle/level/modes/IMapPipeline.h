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

/// What a kind of battle decides about its map: who fights, which sections are played, and where it begins.
class IMapPipeline {
public:
    virtual ~IMapPipeline() = default;
    /// The set-up of the battle waits for each of these three.
    virtual Routine BeforeParse(Ref<Object> root, Ref<MapInfo> map) = 0;
    virtual Routine AfterParseSections() = 0;
    virtual Routine AfterPlayerSpawn(Ref<Player>) = 0;

    virtual std::string CharacterName() const = 0;
    /// The section where the battle begins. Called once the hero stands on the map.
    virtual int StartPlayerSectionIndex(LevelController&) = 0;
    /// Whether the player has never entered a second section.
    virtual bool IsFirstPlay() const = 0;
    /// Chooses one of several variants of a section, and returns its index.
    virtual std::size_t GetSectionFromVariants(int sectionIndex, std::vector<SectionData>& variants) = 0;
    /// Which slots are played, in their order.
    virtual std::vector<MapItemSection*> GetSectionSequence(const std::vector<MapItemSection*>& allSections) = 0;
};
