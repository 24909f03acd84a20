/*
 * Reads a level's map in either format, and looks up its coins and section settings.
 */
#include "battle/level/modes/LevelInfo.h"

#include <cmath>

#include "engine/base/Number.h"
#include "settings/loading/ExternalAssets.h"

template <class Map>
static std::shared_ptr<Map> SharedMap(std::optional<Map> map) {
    return map ? std::make_shared<Map>(std::move(*map)) : nullptr;
}

int LevelInfo::CoinsFor(float part) const {
    // Rounds down: half of 25 coins gives 12.
    return ToInt(std::floor(part * float(coins)));
}

std::shared_ptr<ExportMap> LevelInfo::Load() const {
    // An override that yields no map isn't final; the level's own file is read then.
    if (!mapDataOverride.empty())
        if (auto given = DataReader::Deserialize<std::optional<ExportMap>>(mapDataOverride, name))
            return SharedMap(given);
    return SharedMap(ExternalAssets::ReadLevelMap(name + "_me"));
}

std::shared_ptr<ExportedMap> LevelInfo::Load2() const {
    return SharedMap(ExternalAssets::ReadLevelMap2(name));
}

const LevelSection* LevelInfo::GetSectionInfo(int index) const {
    return index >= 0 && index < int(sectionMeta.size()) ? &sectionMeta[std::size_t(index)] : nullptr;
}
