#pragma once

#include <string>

#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "settings/schema/WorldType.h"

struct WorldFormatter {
    static std::string GetName(WorldType world) { return Engine::Terms().Find("world." + NameOf(world) + ".name"); }
    /// For example "2. Winter".
    static std::string Numbered(int number, const std::string& nameKey) {
        return std::to_string(number) + ". " + Engine::Terms().Find(nameKey);
    }
};
