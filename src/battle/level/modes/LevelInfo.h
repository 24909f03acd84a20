#pragma once

#include <string>
#include <vector>

#include "settings/schema/Level.h"
#include "settings/schema/LootBoxSettings.h"

struct Settings;

/// What a battle asks about its level. The layout of the arena stands in the battle's scene.
class IMapSource {
public:
    virtual ~IMapSource() = default;
    virtual ::WorldType WorldType() const = 0;
    /// Nullptr when the balance has no such section.
    virtual const LevelSection* GetSectionInfo(int index) const = 0;
};

/// One level as the game plays it. An empty one stands for no level at all.
struct LevelInfo : IMapSource {
    std::string name;  ///< also that of its battle scene
    int coins = 0, keys = 0;
    ::WorldType world = ::WorldType::Forest;
    LevelDefaultMeta meta;
    std::vector<LevelSection> sectionMeta;
    std::vector<LootBoxSettings> additionLootBoxes;
    std::vector<FixedLootBoxSettings> additionFixedLootBoxes;

    LevelInfo() = default;
    LevelInfo(const Settings&, const Level&);
    ::WorldType WorldType() const override { return world; }
    const LevelSection* GetSectionInfo(int index) const override;
};
