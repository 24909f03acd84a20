#include "settings/loading/ExternalAssets.h"

#include "engine/Engine.h"
#include "engine/EngineLocal.h"
#include "engine/base/Error.h"
#include "engine/system/Files.h"

bool& ExternalAssets::useResources() {
    struct Source {
        bool isPackaged = true;
    };
    return EngineLocal<Source>().isPackaged;
}

std::optional<std::string> ExternalAssets::ReadData(const std::string& keyName) {
    if (useResources()) throw Error("Unsupported load level on device");
    auto path = PathInside("Data", keyName).string();
    if (!Engine::Files().Exists(path)) return {};
    return Engine::Files().Read(path);
}

std::optional<ExportMap> ExternalAssets::ReadLevelMap(const std::string& levelName) {
    return ReadJson<ExportMap>(levelName + ".json");
}

std::optional<ExportedMap> ExternalAssets::ReadLevelMap2(const std::string& levelName) {
    auto text = ReadData(levelName + ".xml");
    if (!text) return {};
    return ExportedMap::FromXML(*text, levelName + ".xml");
}
