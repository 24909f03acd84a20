/*
 * Finds a world's name among the terms, by a key built from its type.
 */
#pragma once

#include <string>

#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "settings/schema/WorldType.h"

struct WorldFormatter {
    static std::string GetName(WorldType world) { return Engine::Terms().Find("world." + NameOf(world) + ".name"); }
};
