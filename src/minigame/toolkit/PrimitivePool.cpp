/*
 * Finds or creates the parent objects for pooled copies, so that pools of the same kind under the
 * same root share one parent.
 */
#include "minigame/toolkit/PrimitivePool.h"

#include "engine/world/Scenes.h"

static Object& PoolsOfScene() {
    if (auto* scene = Engine::Scenes().Active())
        for (auto* root : scene->Roots())
            if (root->name == "Pools") return *root;
    // Also reached when no scene is active.
    return Object::Make("Pools");
}

Object& Minigames::Tools::PoolRoot(const std::string& kind, Object* overrideRoot) {
    auto& root = overrideRoot ? *overrideRoot : PoolsOfScene();
    auto* own = root.FindChild(kind);
    return own ? *own : Object::Make(kind, &root);
}
