#include "engine/world/Aside.h"

#include <algorithm>

#include "engine/world/Scenes.h"

static std::vector<Ref<Object>> rootsAside;  // after a restart of the game, these references are null

void Aside::Put(Scene& scene) {
    std::erase(rootsAside, Ref<Object>());
    for (auto& root : std::vector<Ref<Object>>(scene.Roots().begin(), scene.Roots().end())) {
        if (!root || !root->IsActiveSelf()) continue;
        rootsAside.push_back(root);
        root->SetActive(false);
    }
}

void Aside::BringBack() {
    for (auto& root : std::exchange(rootsAside, {})) {
        if (root) root->SetActive(true);
        if (!root) continue;
        // Routines of components that were switched off while the scene was hidden must not continue.
        for (auto* component : root->FindAllInChildren<Component>(Object::Look::All))
            if (!component->IsGone() && !component->Owner().IsActive()) component->EndRoutines();
    }
}

bool Aside::Holds(Object& object) {
    return !rootsAside.empty() && std::ranges::count(rootsAside, &object.Root(), &Ref<Object>::Get);
}

bool Aside::Holds(const RoutineOwner* owner) {
    auto* component = rootsAside.empty() ? nullptr : dynamic_cast<const Component*>(owner);
    return component && Holds(component->Owner());
}
