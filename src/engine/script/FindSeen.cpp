/*
 * Searches scenes for an object, one part of the path after the other. Each part is looked up
 * level by level below the object found for the previous part, and the first match is final: if
 * the rest of the path isn't below it, the search goes on with the next root.
 */
#include "engine/script/FindSeen.h"

#include <deque>

#include "engine/Engine.h"
#include "engine/world/Object.h"
#include "engine/world/Scenes.h"

/// Returns the nearest active object with this name: `above` itself, or one below it.
static Object* FindActive(Object& above, std::string_view name) {
    std::deque<Object*> level{&above};
    for (; !level.empty(); level.pop_front()) {
        // Skips everything below an inactive object too, so parents needn't be checked.
        if (!level.front()->IsActiveSelf()) continue;
        if (level.front()->name == name) return level.front();
        level.insert(level.end(), level.front()->Children().begin(), level.front()->Children().end());
    }
    return nullptr;
}

Object* FindSeen(const std::string& path) {
    auto& scenes = Engine::Scenes().All();
    for (auto scene = scenes.rbegin(); scene != scenes.rend(); ++scene)
        for (auto* root : (*scene)->Roots()) {
            Object* found = root;
            for (std::size_t from = 0; found && from <= path.size();) {
                auto slash = std::min(path.find('/', from), path.size());
                found = FindActive(*found, path.substr(from, slash - from));
                from = slash + 1;
            }
            if (found) return found;
        }
    return nullptr;
}
