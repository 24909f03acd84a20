#pragma once

#include <memory>
#include <string>
#include <vector>

#include "settings/schema/Level.h"
#include "settings/schema/LootBoxSettings.h"

struct ExportedMap;
struct ExportMap;

/// What a battle asks about its level. The layout of the arena stands in the battle's scene.
class IMapSource {
public:
    virtual ~IMapSource() = default;
    /// Its map file, in the older form and in the newer; nullptr when there is none. A battle needs neither.
    virtual std::shared_ptr<ExportMap> Load() const = 0;
    virtual std::shared_ptr<ExportedMap> Load2() const = 0;
    virtual ::WorldType WorldType() const = 0;
    virtual bool IsVersion2() const { return Load2() != nullptr; }
    /// Nullptr when the balance has no such section.
    virtual const LevelSection* GetSectionInfo(int index) const = 0;
};

/// One level as the game plays it. An empty one stands for no level at all.
struct LevelInfo : IMapSource {
    std::string name;  ///< also that of its battle scene
    int coins = 0, keys = 0;
    ::WorldType world = ::WorldType::Forest;
    std::string mapDataOverride;  ///< a map in the older form, in place of its file
    int toSection = 0;
    int index = -1;  ///< its index in its mode, once the player has started its battle
    LevelDefaultMeta meta;
    std::vector<LevelSection> sectionMeta;
    std::vector<LootBoxSettings> additionLootBoxes;
    std::vector<FixedLootBoxSettings> additionFixedLootBoxes;

    /// The coins for having gone this part of the way, from 0 to 1.
    int CoinsFor(float part) const;
    /// Load(), LoadLevel() and Load2() throw until the levels have been downloaded.
    std::shared_ptr<ExportMap> Load() const override;
    std::shared_ptr<ExportMap> LoadLevel() const { return Load(); }
    std::shared_ptr<ExportedMap> Load2() const override;
    ::WorldType WorldType() const override { return world; }
    const LevelSection* GetSectionInfo(int index) const override;
};

/// A map that has been read already, and belongs to no level of the balance.
class MapEditorBuildMapSource : public IMapSource {
public:
    explicit MapEditorBuildMapSource(std::shared_ptr<ExportedMap> map) : map(std::move(map)) {}

    std::shared_ptr<ExportMap> Load() const override { return nullptr; }
    std::shared_ptr<ExportedMap> Load2() const override { return map; }
    ::WorldType WorldType() const override { return ::WorldType::Forest; }
    bool IsVersion2() const override { return true; }
    const LevelSection* GetSectionInfo(int) const override { return nullptr; }

private:
    std::shared_ptr<ExportedMap> map;
};
