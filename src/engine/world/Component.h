#pragma once

#include "engine/base/Disposable.h"
#include "engine/data/Type.h"
#include "engine/flow/Routine.h"
#include "engine/world/Ref.h"

class Component;
class Object;

/// Information about a component's class: its name, how to create a component, and which of the frequent callbacks it
/// overrides.
struct ComponentClass {
    std::string name;
    Component* (*make)() = nullptr;
    const Type* type = nullptr;  ///< nullptr if the class has no FIELDS
    void* (*self)(Component*) = nullptr;
    bool frame = false, lateFrame = false, physicsStep = false, move = false;

    template <class T>
    static const ComponentClass& Of();
};

/// Base class of all components, which give objects their behaviour. The engine calls the functions below; override
/// those that you need.
class Component : public Destroyable, public RoutineOwner {
public:
    using Family = Component;

    virtual void OnCreate() {}  ///< called once, when the object first becomes active; its children exist by then
    virtual void OnEnable() {}  ///< called whenever the component begins to work: it is enabled, and its object active
    virtual void OnStart() {}   ///< called once, before the component's first frame
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}
    virtual void OnPhysicsStep() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}  ///< also called if the component was never active

    virtual void OnTriggerEnter(Object&) {}
    virtual void OnTriggerStay(Object&) {}
    virtual void OnTriggerExit(Object&) {}
    virtual void OnCollisionEnter(Object&) {}
    virtual void OnCollisionStay(Object&) {}

    virtual void OnMove() {}    ///< the object or one of its parents was moved
    virtual void OnResize() {}  ///< the size of the object's Rectangle has changed
    /// The object has a new parent or a new position among its siblings. `stays`: its position in the world hasn't
    /// changed.
    virtual void OnParentChange(bool /*stays*/) {}
    virtual void OnPause(bool /*paused*/) {}
    virtual void OnFocus(bool /*focused*/) {}

    Object& Owner() const { return *owner; }
    const ComponentClass& Class() const { return *componentClass; }
    /// Whether the component itself is switched on. It only works if its object is active, too: see IsWorking().
    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool);
    bool IsWorking() const { return working; }

    std::string Describe() const override;

    /// Subscriptions and timers that end when the component is destroyed.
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
