/*
 * Keeps the list of loaded scenes, whose first entry holds the objects that outlast a change of
 * scene. Load() waits over several frames and then calls LoadNow(), which copies the template's
 * objects into a new scene and wakes them. Unloaded scenes move to `gone` and stay allocated until
 * Remove(), so callbacks can still be given a reference to them.
 */
#include "engine/world/Scenes.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/world/Template.h"

bool Scene::IsShown() const {
    return roots.empty() || std::ranges::any_of(roots, &Object::IsActiveSelf);
}

Scenes::~Scenes() {
    UnloadAll();
}

Scene& Scenes::Kept() {
    if (all.empty()) all.push_back(std::make_unique<Scene>());
    return *all.front();
}

Scene* Scenes::Find(std::string_view name) const {
    for (auto& scene : all)
        if (scene->name == name && !name.empty()) return scene.get();
    return nullptr;
}

bool Scenes::IsOpen(std::string_view name) const {
    for (auto& known : loading)
        if (auto way = known.lock(); way && !way->done && way->name == name) return true;
    return Find(name);
}

float Scenes::Progress() const {
    for (auto& known : loading)
        if (auto way = known.lock(); way && !way->done) return way->progress;
    return 0;
}

void Scenes::Keep(Object& object) {
    // Expects a root, since other objects have no scene of their own. Activity doesn't change, so
    // no callbacks are needed.
    if (object.dying || object.scene == &Kept()) return;
    std::erase(object.scene->roots, &object);
    object.scene = &Kept();
    Kept().roots.push_back(&object);
}

Scene& Scenes::LoadNow(std::string_view name, Mode mode) {
    auto file = Engine::Assets().Load<SceneTemplate>(name);
    auto& objects = file->Root();  // throws for a damaged file before the old scenes are unloaded
    // Makes sure that the first entry exists. Otherwise the new scene would take its place and be
    // treated as the kept one.
    Kept();
    if (mode == Mode::Replace) UnloadAllButKept();

    auto& scene = *all.emplace_back(std::make_unique<Scene>());
    scene.name = name;
    auto& holder = objects.CopyTree();
    // The template's root is only a holder: its children become the scene's roots. Taking them out
    // first keeps them from being destroyed with it.
    scene.roots = std::exchange(holder.children, {});
    holder.Destroy();
    for (auto* root : scene.roots) {
        root->parent = nullptr;
        root->scene = &scene;
        if (mode == Mode::Hidden) root->activeSelf = false;
    }
    auto* before = active;
    // Set before the callbacks, so that after Replace, objects they make without a parent join the
    // new scene.
    if (mode == Mode::Replace || !active) active = &scene;
    for (auto* root : std::vector(scene.roots)) root->UpdateActivity();
    // If a callback has unloaded the new scene already, nobody must be told that it was loaded.
    if (std::ranges::count(gone, &scene, &std::unique_ptr<Scene>::get)) return scene;
    if (before != active) activeChanged.Raise(before, active);
    loaded.Raise(scene);
    return scene;
}

void Scenes::Unload(Scene& scene) {
    std::unique_ptr<Scene> leaving;
    for (auto& known : all)
        if (known.get() == &scene) leaving = std::move(known);
    // Nothing is left to do if the scene was already unloaded, for example by a callback of one of
    // its objects.
    if (!leaving) return;
    std::erase(all, nullptr);  // removed first, so that callbacks of its objects no longer find the scene
    gone.push_back(std::move(leaving));
    while (!scene.roots.empty()) scene.roots.back()->Destroy();
    // Until here, a parentless object made by a callback joined this scene if it was the active
    // one, and the loop above destroyed it as well.
    if (active == &scene) active = nullptr;
    unloaded.Raise(scene);
}

void Scenes::UnloadAllButKept() {
    while (all.size() > 1) Unload(*all.back());
}

void Scenes::UnloadAll() {
    while (!all.empty()) Unload(*all.back());
}

std::shared_ptr<SceneLoading> Scenes::Load(std::string_view name, Mode mode) {
    auto way = std::make_shared<SceneLoading>();
    way->name = name;
    std::erase_if(loading, [](auto& known) { return known.expired(); });
    loading.push_back(way);
    way->strand = loader.Run(LoadOverFrames(way, mode));
    return way;
}

Routine Scenes::LoadOverFrames(std::shared_ptr<SceneLoading> way, Mode mode) {
    co_await NextFrame();
    try {
        Engine::Assets().Load<SceneTemplate>(way->name);
    } catch (...) {
        // Otherwise IsOpen() would report a failed scene as loading for as long as someone holds
        // `way`.
        way->done = true;
        throw;
    }
    way->progress = 0.9f;
    while (!way->allowActivation) co_await NextFrame();
    way->progress = 1;
    // Set before LoadNow(), so during its callbacks the scene counts as loaded and no longer as
    // loading.
    way->done = true;
    LoadNow(way->name, mode);
}
