#pragma once

#include <string>

#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "settings/schema/WorldType.h"

struct WorldFormatter {
    static std::string GetName(WorldType world, bool isHard = false) {
        return InMode("world." + NameOf(world) + ".name", isHard);
    }
    /// The name of a world in the campaign or in hard mode, for example "Winter" or "Hard Winter".
    static std::string InMode(const std::string& nameKey, bool isHard) {
        auto name = Engine::Terms().Find(nameKey);
        return isHard ? FillIn(Engine::Terms().Find("hardmode.world"), {name}) : name;
    }
    /// For example "2. Winter".
    static std::string Numbered(int number, const std::string& nameKey, bool isHard) {
        return std::to_string(number) + ". " + InMode(nameKey, isHard);
    }
};
