#pragma once

#include "engine/Engine.h"
#include "engine/text/Terms.h"

/// The stage and the language for which texts were cached.
struct CacheData {
    int stageIndex = 0;
    int languageHash = 0;

    static CacheData Now(int stage) { return {stage, int(std::hash<std::string>()(Engine::Terms().Language()))}; }
    bool operator==(const CacheData&) const = default;
};
