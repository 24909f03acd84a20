#pragma once

#include <optional>
#include <string>

#include "settings/balance/DataReader.h"
#include "settings/maps/ExportMap.h"
#include "settings/maps/ExportedMap.h"

/// Reads the level files that were downloaded with the settings.
class ExternalAssets {
public:
    /// True: levels come from the packaged content, no files were downloaded.
    static bool& useResources();

    /// Returns nothing if there is no such file. Throws while `useResources()` is true, and for a name that leads out
    /// of the folder.
    static std::optional<std::string> ReadData(const std::string& keyName);
    static std::optional<ExportMap> ReadLevelMap(const std::string& levelName);
    static std::optional<ExportedMap> ReadLevelMap2(const std::string& levelName);
    template <class T>
    static std::optional<T> ReadJson(const std::string& keyName) {
        auto text = ReadData(keyName);
        if (!text) return {};
        return DataReader::Deserialize<T>(*text, keyName);
    }
};
