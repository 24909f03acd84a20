#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Signal.h"
#include "engine/flow/Routine.h"

class Object;

/// A loaded scene and its root objects, in order.
class Scene {
public:
    const std::string& Name() const { return name; }
    const std::vector<Object*>& Roots() const { return roots; }
    /// False while all its roots are switched off: then it is only loaded in advance, or put aside.
    bool IsShown() const;

private:
    friend class Scenes;
    friend class Object;
    std::string name;
    std::vector<Object*> roots;
};

/// A scene that is being loaded. `co_await *loading;` waits for it, and throws when it can't be loaded.
class SceneLoading {
public:
    float Progress() const { return progress; }  ///< stands at 0.9 until activation is allowed
    bool IsDone() const { return done; }
    bool allowActivation = true;

    flow::StrandAwaiter operator co_await() const { return {strand}; }

private:
    friend class Scenes;
    std::string name;
    float progress = 0;
    bool done = false;
    std::shared_ptr<Strand> strand;
};

/// Loads and unloads scenes. The order is the same for every load: the old scene unloads, the new objects are created,
/// the active scene changes, the scene counts as loaded, its components start.
class Scenes {
public:
    enum class Mode { Replace, Beside, Hidden };  ///< Hidden: beside, with its roots switched off

    ~Scenes();

    /// Loads a scene within the call. Throws when there is no such scene.
    Scene& LoadNow(std::string_view name, Mode = Mode::Replace);
    /// Loads a scene over several frames.
    std::shared_ptr<SceneLoading> Load(std::string_view name, Mode = Mode::Replace);
    void Unload(Scene&);
    void UnloadAllButKept();
    void UnloadAll();
    /// Frees the scenes that were unloaded since the last frame; until then they are there, empty.
    void Remove() { gone.clear(); }

    Scene* Active() const { return active; }
    /// Loaded scenes in order; the first holds what is kept for good.
    const std::vector<std::unique_ptr<Scene>>& All() const { return all; }
    Scene* Find(std::string_view name) const;
    /// Whether the scene is loaded or being loaded.
    bool IsOpen(std::string_view name) const;
    /// The progress of the scene that is being loaded; 0 when there is none.
    float Progress() const;
    /// Keeps a root object through every scene change from now on.
    void Keep(Object&);
    Scene& Kept();

    /// The first component of that class in the loaded scenes, in order.
    template <class T>
    T* FindFirst(bool inactiveToo = false) const;

    Signal<Scene&> unloaded, loaded;
    Signal<Scene*, Scene*> activeChanged;  ///< from, to

private:
    Routine LoadOverFrames(std::shared_ptr<SceneLoading>, Mode);

    std::vector<std::unique_ptr<Scene>> all, gone;
    std::vector<std::weak_ptr<SceneLoading>> loading;
    Scene* active = nullptr;
    struct Loader : RoutineOwner {
        std::string Describe() const override { return "loading a scene"; }
    };
    Loader loader;
};

#include "engine/world/Object.h"

template <class T>
T* Scenes::FindFirst(bool inactiveToo) const {
    for (auto& scene : all)
        for (auto* root : scene->Roots())
            if (auto* found = root->FindInChildren<T>(inactiveToo ? Object::Look::All : Object::Look::Active))
                return found;
    return nullptr;
}
