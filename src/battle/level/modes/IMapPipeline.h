#pragma once

#include <string>
#include <vector>

class LevelController;
class MapItemSection;
struct SectionData;

/// What a kind of battle decides about its map: who fights, which sections are played, and where it begins.
class IMapPipeline {
public:
    virtual ~IMapPipeline() = default;
    virtual void BeforeParse() = 0;
    virtual std::string CharacterName() const = 0;
    /// Asked once the hero stands on the map.
    virtual int StartPlayerSectionIndex(const LevelController&) = 0;
    /// One of several that could be the same section.
    virtual std::size_t GetSectionFromVariants(const std::vector<SectionData>& variants) = 0;
    /// Which slots are played, in their order.
    virtual std::vector<MapItemSection*> GetSectionSequence(const std::vector<MapItemSection*>& allSections) = 0;
};
