#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/world/Component.h"
#include "engine/world/Placement.h"

class Scene;

/// An object of the world. It has a name, a position, children and components, which give it its behaviour.
class Object : public Destroyable {
public:
    /// Whether an object keeps its position in the world or its position relative to the parent when its parent
    /// changes.
    enum class Keep { World, Local };

    std::string name, tag;
    int layer = 0;

    /// Creates an empty, active object under `parent`, or as a root of the active scene.
    static Object& Make(std::string name, Object* parent = nullptr);
    /// Copies this object with all its children, even if it belongs to a template outside of the world.
    Object& Copy(Object* parent = nullptr) const;
    Object& CopyAt(glm::vec3 position, glm::quat rotation = {1, 0, 0, 0}, Object* parent = nullptr) const;
    /// Destroys the object and all its children at once. References to them become null, and no search finds them any
    /// more. Callbacks of the object itself may call this, too.
    void Destroy();

    Object* Parent() const { return parent; }
    /// Has no effect on a destroyed object. If the new parent was already destroyed, destroys this object, too.
    void SetParent(Object*, Keep = Keep::World);
    const std::vector<Object*>& Children() const { return children; }
    int SiblingIndex() const;
    void SetSiblingIndex(int);
    Scene* InScene() const;
    Object& Root();

    bool IsActive() const;  ///< whether this object and all its parents are switched on
    bool IsActiveSelf() const { return activeSelf; }
    void SetActive(bool);

    const Placement& Local() const { return local; }  ///< position, rotation and scale relative to the parent
    void SetLocal(const Placement&);
    void SetLocalPosition(glm::vec3);
    void SetLocalRotation(glm::quat);
    void SetLocalScale(glm::vec3);

    Placement World() const;
    void SetWorld(const Placement&);
    glm::vec3 Position() const { return World().position; }
    void SetPosition(glm::vec3);
    glm::quat Rotation() const { return World().rotation; }
    void SetRotation(glm::quat);
    glm::vec3 Forward() const { return Rotation() * glm::vec3(0, 0, 1); }

    template <class T>
    T& Add() {
        return static_cast<T&>(Add(ComponentClass::Of<T>()));
    }
    Component& Add(const ComponentClass&);
    const std::vector<Component*>& Components() const { return components; }

    /// Returns the first component with this class or interface, or nullptr.
    template <class T>
    T* Find() const {
        for (auto* component : components)
            if (auto* found = dynamic_cast<T*>(component)) return found;
        return nullptr;
    }
    enum class Look { Active, All };
    /// Returns the first component with this class or interface on this object or its children, searched depth first.
    template <class T>
    T* FindInChildren(Look look = Look::Active) const;
    template <class T>
    std::vector<T*> FindAllInChildren(Look look = Look::Active) const;
    template <class T>
    T* FindInParents() const;
    Object* FindChild(std::string_view name) const;
    /// Finds a child by its name at any depth, the nearest first.
    Object* FindDeep(std::string_view name) const;

    std::string Path() const;

private:
    friend class World;
    friend class Template;
    friend class Scenes;
    friend class Component;
    template <class T>
    friend struct Describe;

    Object();
    ~Object() override = default;
    void Detach();
    void TellParentChange(bool stays);
    void UpdateActivity();
    void Switch(Component&);
    static void DestroyComponent(Component&);
    void HearMoves();
    void TellMoved();
    void CopyInto(Object& copy) const;
    void FollowCopies();
    void ForgetCopies() const;
    Object& CopyTree() const;
    template <class T>
    void Collect(Look look, std::vector<T*>& found) const;

    Placement local;
    Object* parent = nullptr;
    Scene* scene = nullptr;  // only set for roots; a root without a scene is a template's and gets no callbacks
    std::vector<Object*> children;
    std::vector<Component*> components;
    bool activeSelf = true, activeSeen = false, dying = false;
    bool hearsMoves = false;               // whether a component of this object or its children overrides OnMove
    mutable Object* newestCopy = nullptr;  // only set while a tree is being copied
};

template <class T>
T* Object::FindInChildren(Look look) const {
    if (look == Look::Active && !IsActive()) return nullptr;
    if (auto* found = Find<T>()) return found;
    for (auto* child : children)
        if (look == Look::All || child->activeSelf)
            if (auto* found = child->FindInChildren<T>(look)) return found;
    return nullptr;
}

template <class T>
void Object::Collect(Look look, std::vector<T*>& found) const {
    for (auto* component : components)
        if (auto* one = dynamic_cast<T*>(component)) found.push_back(one);
    for (auto* child : children)
        if (look == Look::All || child->activeSelf) child->Collect<T>(look, found);
}

template <class T>
std::vector<T*> Object::FindAllInChildren(Look look) const {
    std::vector<T*> found;
    if (look == Look::All || IsActive()) Collect(look, found);
    return found;
}

template <class T>
T* Object::FindInParents() const {
    for (auto* object = this; object; object = object->parent)
        if (auto* found = object->Find<T>()) return found;
    return nullptr;
}

std::string BindObject(const Value& text, Object& file, Object*& found);

/// In content, a Ref is the name of an object in the same file: `price: Price`.
template <class T>
struct Describe<Ref<T>> {
    static Type Make() {
        Type type = described::Common<Ref<T>>(Type::Kind::Reference, "reference");
        type.bind = [](void* reference, const Value& text, Object&, Object& file) -> std::string {
            Object* found = nullptr;
            std::string problem = BindObject(text, file, found);
            if (!problem.empty()) return problem;
            T* target = TargetOn(*found);
            if (!target) return "\"" + found->name + "\" has no such component";
            *static_cast<Ref<T>*>(reference) = target;
            return {};
        };
        type.follow = [](void* place) {
            auto& reference = *static_cast<Ref<T>*>(place);
            T* old = reference.Get();
            if (!old) return;
            if constexpr (std::is_same_v<T, Object>) {
                if (old->newestCopy) reference = old->newestCopy;
            } else if (auto* component = dynamic_cast<Component*>(old)) {
                Object& from = component->Owner();
                for (std::size_t i = 0; from.newestCopy && i < from.components.size(); ++i)
                    if (from.components[i] == component) reference = dynamic_cast<T*>(from.newestCopy->components[i]);
            }
        };
        return type;
    }

private:
    static T* TargetOn(Object& object) {
        if constexpr (std::is_same_v<T, Object>)
            return &object;
        else
            return object.Find<T>();
    }
};
