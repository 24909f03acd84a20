#pragma once

#include <functional>
#include <vector>

#include "engine/world/Component.h"

class Object;

/// Calls the components of all loaded scenes in each frame, and frees destroyed objects.
class World {
public:
    ~World();

    void RunStarts();
    void RunPhysicsSteps();
    void RunFrames();
    void RunLateFrames();
    /// Frees the memory of everything that was destroyed since the last frame.
    void Remove();

    /// Call this when the application is paused or resumed. Components are only told if this is a change.
    void SetPaused(bool);
    void SetFocused(bool);

    std::size_t ObjectCount() const { return objectCount; }

private:
    friend class Object;
    friend class Component;
    using Steps = std::vector<Component*>;
    void Run(Steps&, void (Component::*step)());
    void Tell(const std::function<void(Component&)>&);
    void Enlist(Component&);
    void RemoveGone(Steps&);

    Steps frames, lateFrames, physicsSteps;
    std::vector<Ref<Component>> waitingStarts;
    std::vector<Object*> goneObjects;
    std::vector<Component*> goneComponents;
    std::size_t objectCount = 0;
    bool paused = false, focused = true;
};
