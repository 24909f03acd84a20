#include "engine/world/HiddenScene.h"

#include <algorithm>

#include "engine/world/Scenes.h"

static std::vector<Ref<Object>> hiddenRoots;  // after a restart of the game, these references are null

void HiddenScene::Put(Scene& scene) {
    std::erase(hiddenRoots, Ref<Object>());
    for (auto& root : std::vector<Ref<Object>>(scene.Roots().begin(), scene.Roots().end())) {
        if (!root || !root->IsActiveSelf()) continue;
        hiddenRoots.push_back(root);
        root->SetActive(false);
    }
}

void HiddenScene::BringBack() {
    for (auto& root : std::exchange(hiddenRoots, {})) {
        if (root) root->SetActive(true);
        if (!root) continue;
        // Some objects may have been deactivated while the scene was hidden. Their routines must not continue.
        for (auto* component : root->FindAllInChildren<Component>(Object::Look::All))
            if (!component->IsGone() && !component->Owner().IsActive()) component->EndRoutines();
    }
}

bool HiddenScene::Holds(Object& object) {
    return !hiddenRoots.empty() && std::ranges::count(hiddenRoots, &object.Root(), &Ref<Object>::Get);
}

bool HiddenScene::Holds(const RoutineOwner* owner) {
    auto* component = hiddenRoots.empty() ? nullptr : dynamic_cast<const Component*>(owner);
    return component && Holds(component->Owner());
}
