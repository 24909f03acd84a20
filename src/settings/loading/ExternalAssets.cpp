#include "settings/loading/ExternalAssets.h"

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/system/Files.h"

std::optional<std::string> ExternalAssets::ReadData(const std::string& keyName) {
    if (useResources) throw Error("Unsupported load level on device");
    auto path = PathInside("Data", keyName).string();
    if (!Engine::Files().Exists(path)) return {};
    return Engine::Files().Read(path);
}

std::optional<ExportMap> ExternalAssets::ReadLevelMap(const std::string& levelName) {
    auto file = levelName + ".json";
    auto text = ReadData(file);
    if (!text) return {};
    std::string problem;
    Reading how{.document = file, .onProblem = [&](std::string found) { problem = problem.empty() ? found : problem; }};
    auto map = ReadAs<ExportMap>(ParseJson(*text, file), how);
    if (!problem.empty()) throw Error(problem);
    return map;
}

std::optional<ExportedMap> ExternalAssets::ReadLevelMap2(const std::string& levelName) {
    auto text = ReadData(levelName + ".xml");
    if (!text) return {};
    return ExportedMap::FromXML(*text, levelName + ".xml");
}
