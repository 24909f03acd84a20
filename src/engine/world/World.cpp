/*
 * Drives the components by lists. Enlist() sorts them by the steps that their class has, Run()
 * first starts the waiting ones and then goes through one list, and Remove() frees what was
 * destroyed. Components that aren't working are passed over, and a change of pause or focus is
 * told to the components of all open scenes.
 */
#include "engine/world/World.h"

#include "engine/Engine.h"
#include "engine/base/Guarded.h"
#include "engine/world/Object.h"
#include "engine/world/Scenes.h"

World::~World() {
    Remove();
}

void World::Enlist(Component& component) {
    auto& known = component.Class();
    if (known.frame) frames.push_back(&component);
    if (known.lateFrame) lateFrames.push_back(&component);
    if (known.physicsStep) physicsSteps.push_back(&component);
}

void World::RunStarts() {
    // OnStart() may add further waiting components, so each round works on a list taken out of the
    // member, until none are left.
    while (!waitingStarts.empty())
        for (auto& waiting : std::exchange(waitingStarts, {})) {
            auto* component = waiting.Get();
            if (!component || !component->working || component->started) continue;
            component->started = true;
            Guarded(*component, [&] { component->OnStart(); });
        }
}

void World::Run(Steps& steps, void (Component::*step)()) {
    RunStarts();
    // The count is fixed beforehand, so components enlisted during a step wait for the next run.
    // An index also stays valid if the vector grows, while an iterator wouldn't.
    for (std::size_t i = 0, count = steps.size(); i < count; ++i) {
        auto* component = steps[i];
        if (!component->working) continue;
        Guarded(*component, [&] { (component->*step)(); });
    }
}

void World::RunPhysicsSteps() {
    Run(physicsSteps, &Component::OnPhysicsStep);
}
void World::RunFrames() {
    Run(frames, &Component::OnFrame);
}
void World::RunLateFrames() {
    Run(lateFrames, &Component::OnLateFrame);
}

void World::RemoveGone(Steps& steps) {
    std::erase_if(steps, [](auto* component) { return component->IsGone(); });
}

void World::Remove() {
    while (!goneObjects.empty() || !goneComponents.empty()) {  // freeing objects may destroy further ones
        // Must come before deleting, since IsGone() reads the component and the lists would keep
        // dangling pointers.
        for (auto* steps : {&frames, &lateFrames, &physicsSteps}) RemoveGone(*steps);
        for (auto* component : std::exchange(goneComponents, {})) delete component;
        for (auto* object : std::exchange(goneObjects, {})) delete object;
    }
}

void World::Tell(const std::function<void(Component&)>& tell) {
    std::vector<Component*> hearers;  // collected first, since the calls may open and close scenes
    for (auto& scene : Engine::Scenes().All())
        for (auto* root : scene->Roots())
            for (auto* component : root->FindAllInChildren<Component>()) hearers.push_back(component);
    for (auto* component : hearers) {
        // An earlier call of this loop may have switched the component off.
        if (!component->IsWorking()) continue;
        Guarded(*component, [&] { tell(*component); });
    }
}

void World::SetPaused(bool now) {
    if (std::exchange(paused, now) != now) Tell([&](Component& component) { component.OnPause(now); });
}

void World::SetFocused(bool now) {
    if (std::exchange(focused, now) != now) Tell([&](Component& component) { component.OnFocus(now); });
}
