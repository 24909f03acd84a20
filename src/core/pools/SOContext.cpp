/*
 * Keeps pools, temporary objects and delayed actions on an object that survives scene changes.
 * Pools are created on demand by GetPool() or in advance by InitPoolPresets(), and their unused
 * copies are children of this object. A change of the active scene brings all copies back and then
 * clears away the other children.
 */
#include "core/pools/SOContext.h"

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/world/Scenes.h"

SOContext& SOContext::Make(const std::string& label) {
    auto& keeper = Object::Make(label.empty() ? "[SOContext]" : "[SOContext " + label + "]");
    Engine::Scenes().Keep(keeper);
    return keeper.Add<SOContext>();
}

void SOContext::OnCreate() {
    disposables += Engine::Scenes().activeChanged.Subscribe([this](Scene*, Scene*) { OnSceneChanged(); });
}

void SOContext::InitPoolPresets(const std::vector<std::shared_ptr<PoolPreset>>& presets) {
    for (auto& preset : presets) {
        // insert() reports false for a name that is already known, so a preset is applied once.
        if (!preset || !prewarmPoolInit.insert(preset->Name()).second) continue;
        Log::Info(fmt::format("<color=green>Context</color> <color=white>::INIT POOL::</color> - {}", preset->Name()));
        for (auto& prefab : preset->objects)
            if (prefab) GetPool(prefab, preset->minPoolSize);
    }
}

Pool& SOContext::GetPool(const std::shared_ptr<Template>& prefab, int initCount) {
    // The key is the name alone: templates with equal names share the pool of the first, and
    // `initCount` counts only at creation.
    auto& pool = pools[prefab->Root().name];
    if (!pool) pool = std::make_unique<Pool>(initCount, Owner(), prefab);
    return *pool;
}

Object& SOContext::CreateTempGameObject(const std::string& name) {
    return Object::Make(name, &Owner());
}

void SOContext::OnSceneChanged() {
    // Must come before the loop below: it moves copies out of temporary objects, which would
    // otherwise destroy them, too.
    for (auto& [name, pool] : pools) pool->ReleaseAll();
    for (auto* child : std::vector(Owner().Children()))
        if (!child->Find<PoolItem>()) child->Destroy();
}

void SOContext::ExecuteAfter(float seconds, std::function<void()> action) {
    ExecuteAfter(seconds > 0 ? Seconds(seconds) : EndOfFrame(), std::move(action));
}

void SOContext::ExecuteAfter(flow::WaitAwaiter after, std::function<void()> action) {
    // Both values are parameters, so the routine owns them while it waits.
    Run([](flow::WaitAwaiter after, std::function<void()> action) -> Routine {
        co_await after;
        action();
    }(std::move(after), std::move(action)));
}
