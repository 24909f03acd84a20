#pragma once

#include "engine/base/Disposable.h"
#include "engine/data/Type.h"
#include "engine/flow/Routine.h"
#include "engine/world/Ref.h"

class Component;
class Object;

/// What the engine knows of a component's class: its name, how to make one, and which of the frequent callbacks it
/// overrides.
struct ComponentClass {
    std::string name;
    Component* (*make)() = nullptr;
    const Type* type = nullptr;  ///< nullptr when it has no FIELDS of its own
    void* (*self)(Component*) = nullptr;
    bool frame = false, lateFrame = false, physicsStep = false, move = false;

    template <class T>
    static const ComponentClass& Of();
};

/// A piece of behaviour on an object. It overrides those of these functions that it needs; the engine calls them.
class Component : public Mortal, public RoutineOwner {
public:
    using Family = Component;

    virtual void OnCreate() {}  ///< once, when its object is first active; its whole tree exists by then
    virtual void OnEnable() {}  ///< right after that, and each time it is switched on again
    virtual void OnStart() {}   ///< once, before its first frame and before it is drawn
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}
    virtual void OnPhysicsStep() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}  ///< also when it was never active

    virtual void OnTriggerEnter(Object&) {}
    virtual void OnTriggerStay(Object&) {}
    virtual void OnTriggerExit(Object&) {}
    virtual void OnCollisionEnter(Object&) {}
    virtual void OnCollisionStay(Object&) {}

    virtual void OnMove() {}    ///< its object has a new place in the world, or one above it has
    virtual void OnResize() {}  ///< its rectangle has a new size
    /// Its object has another parent, or another place among its siblings. `stays`: its place in the world is the same.
    virtual void OnParentChange(bool /*stays*/) {}
    virtual void OnPause(bool /*paused*/) {}
    virtual void OnFocus(bool /*focused*/) {}

    Object& Owner() const { return *owner; }
    const ComponentClass& Class() const { return *componentClass; }
    /// The component's own switch; it works only while its object is active too.
    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool);
    bool IsWorking() const { return working; }

    std::string Describe() const override;

    /// Ended with this component: keep subscriptions and timers here.
    Disposables disposables;

protected:
    bool MayRun() const override;

private:
    friend class Object;
    friend class World;
    Object* owner = nullptr;
    const ComponentClass* componentClass = nullptr;
    bool enabled = true, working = false, created = false, started = false;
};

template <class T>
const ComponentClass& ComponentClass::Of() {
    static const ComponentClass known = [] {
        ComponentClass c;
        c.make = []() -> Component* { return new T(); };
        c.self = [](Component* component) -> void* { return static_cast<T*>(component); };
        if constexpr (requires { requires std::is_same_v<typename T::DescribedSelf, T>; }) {
            c.type = &TypeOf<T>();
            c.name = c.type->name;
        } else {
            c.name = "a component";
        }
        c.frame = !std::is_same_v<decltype(&T::OnFrame), void (Component::*)()>;
        c.lateFrame = !std::is_same_v<decltype(&T::OnLateFrame), void (Component::*)()>;
        c.physicsStep = !std::is_same_v<decltype(&T::OnPhysicsStep), void (Component::*)()>;
        c.move = !std::is_same_v<decltype(&T::OnMove), void (Component::*)()>;
        return c;
    }();
    return known;
}
