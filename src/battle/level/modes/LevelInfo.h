#pragma once

#include <memory>
#include <string>
#include <vector>

#include "settings/schema/Level.h"
#include "settings/schema/LootBoxSettings.h"

struct ExportedMap;
struct ExportMap;

/// The data of a level that a battle needs. The layout of the arena isn't part of it, but of the battle's scene.
class IMapSource {
public:
    virtual ~IMapSource() = default;
    /// The level's map file, in the older and in the newer format, or nullptr if there is none.
    /// Battles don't need these files.
    virtual std::shared_ptr<ExportMap> Load() const = 0;
    virtual std::shared_ptr<ExportedMap> Load2() const = 0;
    virtual ::WorldType WorldType() const = 0;
    virtual bool IsVersion2() const { return Load2() != nullptr; }
    /// The settings of a section, or nullptr when the balance has no such section.
    virtual const LevelSection* GetSectionInfo(int index) const = 0;
};

/// The data of one level. A default-constructed LevelInfo means that there is no level.
struct LevelInfo : IMapSource {
    std::string name;  ///< also the name of the battle's scene
    int coins = 0, keys = 0;
    ::WorldType world = ::WorldType::Forest;
    std::string mapDataOverride;  ///< a map in the older format that replaces the level's map file
    int toSection = 0;
    int index = -1;  ///< index among the levels of its game mode, set when the player starts the battle
    LevelDefaultMeta meta;
    std::vector<LevelSection> sectionMeta;
    std::vector<LootBoxSettings> additionLootBoxes;
    std::vector<FixedLootBoxSettings> additionFixedLootBoxes;

    /// The coins for getting through `part` of the level; 1 is the whole level.
    int CoinsFor(float part) const;
    /// Load(), LoadLevel() and Load2() throw while the levels aren't downloaded yet.
    std::shared_ptr<ExportMap> Load() const override;
    std::shared_ptr<ExportMap> LoadLevel() const { return Load(); }
    std::shared_ptr<ExportedMap> Load2() const override;
    ::WorldType WorldType() const override { return world; }
    const LevelSection* GetSectionInfo(int index) const override;
};

/// A map that was read from a file, and doesn't belong to a level of the balance.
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
