#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Signal.h"
#include "engine/flow/Routine.h"

class Object;

/// A loaded scene and its root objects.
class Scene {
public:
    const std::string& Name() const { return name; }
    const std::vector<Object*>& Roots() const { return roots; }
    /// False if all root objects are inactive, because the scene was loaded in advance or is hidden by HiddenScene.
    bool IsShown() const;

private:
    friend class Scenes;
    friend class Object;
    std::string name;
    std::vector<Object*> roots;
};

/// A scene that is being loaded. `co_await *loading;` waits until it is loaded, and throws if that fails.
class SceneLoading {
public:
    float Progress() const { return progress; }  ///< stays at 0.9 until `allowActivation` is true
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

/// Loads and unloads scenes, always in this order: the old scene is unloaded, the new objects are created,
/// `activeChanged` and `loaded` are raised, and the new components are started.
class Scenes {
public:
    /// Replace unloads all other scenes first. Beside leaves them open, and so does Hidden, but there, all root objects
    /// of the new scene are inactive.
    enum class Mode { Replace, Beside, Hidden };

    ~Scenes();

    /// Loads a scene at once. Throws if there is no such scene.
    Scene& LoadNow(std::string_view name, Mode = Mode::Replace);
    /// Loads a scene over several frames.
    std::shared_ptr<SceneLoading> Load(std::string_view name, Mode = Mode::Replace);
    void Unload(Scene&);
    void UnloadAllButKept();
    void UnloadAll();
    /// Frees the scenes that were unloaded since the last frame. Until then they still exist, but without objects.
    void Remove() { gone.clear(); }

    Scene* Active() const { return active; }
    /// All loaded scenes, the oldest first. The first one contains the objects that stay when the scene changes.
    const std::vector<std::unique_ptr<Scene>>& All() const { return all; }
    Scene* Find(std::string_view name) const;
    /// Whether the scene is loaded or being loaded.
    bool IsOpen(std::string_view name) const;
    /// Returns the progress of the scene that is being loaded, or 0 if there is none.
    float Progress() const;
    /// From now on, keeps a root object when the scene changes.
    void Keep(Object&);
    Scene& Kept();

    /// Returns the first component of this class in all loaded scenes.
    template <class T>
    T* FindFirst(bool inactiveToo = false) const;

    Signal<Scene&> unloaded, loaded;
    Signal<Scene*, Scene*> activeChanged;  ///< raised with the old and the new active scene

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
