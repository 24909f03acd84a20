/*
 * Keeps the tree of objects and carries out what follows from a change in it: placement, callbacks
 * of components, destruction and copying. SetParent and SetActive end in UpdateActivity, which
 * compares IsActive() with the remembered `activeSeen` and passes a difference on to the
 * components through Switch, then to the children. Callbacks may change the tree at any of these
 * points, so loops go by index or over a copy of the list. Destroyed objects and components aren't
 * deleted here, but handed to the world's lists of gone ones.
 */
#include "engine/world/Object.h"

#include <algorithm>
#include <deque>

#include "engine/Engine.h"
#include "engine/base/Guarded.h"
#include "engine/data/Data.h"
#include "engine/world/Aside.h"
#include "engine/world/Scenes.h"
#include "engine/world/World.h"

Object::Object() {
    ++Engine::World().objectCount;
}

Object& Object::Make(std::string name, Object* parent) {
    auto& object = *new Object();
    object.name = std::move(name);
    object.SetParent(parent, Keep::Local);
    return object;
}

// ---- the tree

void Object::Detach() {
    // An object with neither parent nor scene is in no list. Its own children then stand in, where
    // the erase finds nothing.
    auto& siblings = parent ? parent->children : scene ? scene->roots : children;
    std::erase(siblings, this);
    parent = nullptr;
    scene = nullptr;
}

void Object::SetParent(Object* next, Keep keep) {
    if (dying) return;
    if (next && next->dying) return Destroy();
    // Must be read before Detach(), since it's computed through the old parent.
    Placement world = keep == Keep::World ? World() : Placement();
    Detach();
    parent = next;
    if (parent) {
        parent->children.push_back(this);
    } else if (auto* active = Engine::Scenes().Active()) {
        // Without a parent, the object joins the active scene, even if it was a root of another
        // one before.
        scene = active;
        scene->roots.push_back(this);
    } else {
        scene = &Engine::Scenes().Kept();
        scene->roots.push_back(this);
    }
    // TellMoved() skips children without this flag, so the new ancestors need it too. Otherwise
    // their later moves wouldn't reach this object.
    if (hearsMoves && parent) parent->HearMoves();
    // To stay in place at x = 12 under an unrotated, unscaled parent at x = 10, the object gets
    // the local x = 2. With Keep::Local the same value is set again, because OnMove must still
    // report the new place in the world.
    SetLocal(keep == Keep::Local ? local : parent ? parent->World().In(world) : world);
    TellParentChange(keep == Keep::World);
    // Comes last, so that components of a fresh copy get OnCreate when the object is already in
    // its place. They aren't created before this, so TellParentChange() skips them.
    UpdateActivity();
}

void Object::TellParentChange(bool stays) {
    for (std::size_t i = 0; i < components.size(); ++i)
        if (components[i]->created) Guarded(*components[i], [&] { components[i]->OnParentChange(stays); });
}

int Object::SiblingIndex() const {
    // The list that contains this object: the parent's children or the scene's roots. A template's
    // root has none and gets index 0.
    auto* holder = parent ? &parent->children : scene ? &scene->roots : nullptr;
    return holder ? int(std::find(holder->begin(), holder->end(), this) - holder->begin()) : 0;
}

void Object::SetSiblingIndex(int index) {
    auto* holder = parent ? &parent->children : scene ? &scene->roots : nullptr;
    if (!holder) return;
    std::erase(*holder, this);
    // The index counts without the object itself. Of A, B and C, moving A to 5 leaves two others,
    // so 5 becomes 2 and the order is B, C, A.
    holder->insert(holder->begin() + std::clamp(index, 0, int(holder->size())), this);
    TellParentChange(true);
}

Scene* Object::InScene() const {
    auto* object = this;
    while (object->parent) object = object->parent;
    return object->scene;
}

Object& Object::Root() {
    auto* object = this;
    while (object->parent) object = object->parent;
    return *object;
}

std::string Object::Path() const {
    return parent ? parent->Path() + "/" + name : name;
}

Object* Object::FindChild(std::string_view wanted) const {
    for (auto* child : children)
        if (child->name == wanted) return child;
    return nullptr;
}

// Searches level by level: the queue holds objects whose children are still to be checked, so a
// grandchild is found before a deeper match in an earlier branch. The object itself is never a
// result.
Object* Object::FindDeep(std::string_view wanted) const {
    std::deque<const Object*> level{this};
    for (; !level.empty(); level.pop_front()) {
        if (auto* found = level.front()->FindChild(wanted)) return found;
        level.insert(level.end(), level.front()->children.begin(), level.front()->children.end());
    }
    return nullptr;
}

// ---- placement

Placement Object::World() const {
    // Nothing is cached: each call climbs to the root, so the cost grows with the depth.
    return parent ? parent->World().Out(local) : local;
}
void Object::SetWorld(const Placement& placement) {
    SetLocal(parent ? parent->World().In(placement) : placement);
}
void Object::SetPosition(glm::vec3 position) {
    SetLocalPosition(parent ? parent->World().PointIn(position) : position);
}
void Object::SetRotation(glm::quat rotation) {
    // The world rotation is the parent's times the local one, so the parent's is taken off from
    // the left. With a parent turned by 90 degrees around y and a wanted 120, the local rotation
    // is 30.
    SetLocalRotation(parent ? glm::inverse(parent->Rotation()) * rotation : rotation);
}

// Doesn't compare with the old placement, so OnMove is called even if the values are the same.
// SetParent() relies on this.
void Object::SetLocal(const Placement& placement) {
    local = placement;
    if (hearsMoves) TellMoved();
}
void Object::SetLocalPosition(glm::vec3 position) {
    SetLocal({position, local.rotation, local.scale});
}
void Object::SetLocalRotation(glm::quat rotation) {
    SetLocal({local.position, rotation, local.scale});
}
void Object::SetLocalScale(glm::vec3 scale) {
    SetLocal({local.position, local.rotation, scale});
}

void Object::HearMoves() {
    // May stop at the first object that has the flag, because the ancestors of a flagged object
    // are flagged as well. SetParent() keeps this true when an object moves to another parent.
    for (auto* object = this; object && !object->hearsMoves; object = object->parent) object->hearsMoves = true;
}

void Object::TellMoved() {
    for (std::size_t i = 0; i < components.size(); ++i)
        if (auto& component = *components[i]; component.working && component.componentClass->move)
            Guarded(component, [&] { component.OnMove(); });
    for (std::size_t i = 0; i < children.size(); ++i)
        if (children[i]->hearsMoves) children[i]->TellMoved();
}

// ---- activity

bool Object::IsActive() const {
    for (auto* object = this; object; object = object->parent) {
        if (!object->activeSelf || object->dying) return false;
        // The root decides: without a scene, the whole tree counts as inactive, whatever its
        // switches say.
        if (!object->parent) return object->scene;
    }
    return false;
}

void Object::SetActive(bool on) {
    if (activeSelf == on) return;
    activeSelf = on;
    // Below an inactive parent this changes nothing yet. The callbacks follow when the parent is
    // switched on.
    UpdateActivity();
}

/// Tells all components and children that the object was switched on or off. If one of their callbacks reverses this,
/// the outer call stops, since the inner one has done everything.
void Object::UpdateActivity() {
    bool now = IsActive();
    if (now == activeSeen) return;
    // Must be stored before the first callback. Otherwise a nested call that switches the object
    // back would see no difference and return.
    activeSeen = now;
    for (std::size_t i = 0; i < components.size() && activeSeen == now && !IsGone(); ++i) Switch(*components[i]);
    for (std::size_t i = 0; i < children.size() && activeSeen == now && !IsGone();) {
        auto* child = children[i];
        child->UpdateActivity();
        // If a callback has changed the list of children, starts again with the first child. Children that were already
        // updated return at once.
        i = i < children.size() && children[i] == child ? i + 1 : 0;
    }
}

// Brings one component in line with the object's state. OnCreate is called once, when the object
// is first active, even if the component is disabled; OnEnable and OnDisable follow each change of
// `working`.
void Object::Switch(Component& component) {
    if (activeSeen && !component.created) {
        component.created = true;
        if (component.componentClass->move) HearMoves();
        Engine::World().Enlist(component);
        Guarded(component, [&] { component.OnCreate(); });
    }
    // Evaluated after OnCreate, which may have disabled or destroyed the component or switched off
    // the object.
    bool works = activeSeen && component.enabled && component.created && !component.IsGone();
    if (works != component.working) {
        component.working = works;
        if (works && !component.started) Engine::World().waitingStarts.push_back(&component);
        Guarded(component, [&] { works ? component.OnEnable() : component.OnDisable(); });
    }
    // Disabling only the component lets its routines go on. They end when the object becomes
    // inactive, unless Aside holds it.
    if (!activeSeen && !Aside::Holds(*this)) component.EndRoutines();
}

Component& Object::Add(const ComponentClass& componentClass) {
    auto& component = *componentClass.make();
    component.owner = this;
    component.componentClass = &componentClass;
    components.push_back(&component);
    // On an inactive object the component just waits in the list until UpdateActivity() reaches
    // it.
    if (activeSeen) Switch(component);
    // A callback in Switch() may have destroyed the object, or it was gone before the call. A
    // component that Destroy() didn't reach is then destroyed here.
    if (IsGone() && !component.IsGone()) DestroyComponent(component);
    return component;
}

void Object::Destroy() {
    if (dying) return;
    // Must be asked before Detach(), which clears the scene.
    bool inWorld = InScene();
    Detach();
    dying = true;
    activeSeen = false;
    // Routines must end first. Otherwise, destroying a child could continue a routine that expects the child to exist.
    for (auto* component : std::vector(components)) component->EndRoutines();
    // Children go first, so their OnDestroy comes before this object's own. The list is emptied
    // beforehand, so callbacks can't find them through it.
    for (auto* child : std::exchange(children, {})) {
        if (child->parent != this) continue;  // a callback has moved or destroyed this child
        child->parent = nullptr;
        child->scene = inWorld ? &Engine::Scenes().Kept() : nullptr;  // tells Destroy() that the child was in the world
        child->Destroy();
    }
    auto& world = Engine::World();
    for (std::size_t i = 0; i < components.size(); ++i) {  // callbacks may add components
        auto* component = components[i];
        if (component->working) {
            component->working = false;
            Guarded(*component, [&] { component->OnDisable(); });
        }
        if (inWorld) Guarded(*component, [&] { component->OnDestroy(); });
        DestroyComponent(*component);
    }
    // Only now do references to the object become null, so OnDisable and OnDestroy could still use
    // them.
    Die();
    --world.objectCount;
    world.goneObjects.push_back(this);
}

// The component stays in its owner's list, so the indices of running loops remain right.
// References to it are null before its tasks end.
void Object::DestroyComponent(Component& component) {
    component.disposables.Dispose();
    component.EndRoutines();
    component.Die();
    component.EndTasks();
    Engine::World().goneComponents.push_back(&component);
}

// ---- copying

static bool HoldsReferences(const Type& type) {
    // Negative means not yet known; afterwards 0 or 1 is remembered for the type.
    if (type.holdsReferences >= 0) return type.holdsReferences;
    type.holdsReferences = 0;  // prevents endless recursion if a type contains itself
    bool holds = type.kind == Type::Kind::Reference || (type.element && HoldsReferences(type.element())) ||
                 (type.base && HoldsReferences(*type.base));
    for (auto& field : type.fields) holds = HoldsReferences(field.type()) || holds;
    return type.holdsReferences = holds;
}

// Walks through a copied value and turns references to originals into references to their copies.
// In maps only the values are followed, not the keys.
static void Follow(void* place, const Type& type) {
    if (!HoldsReferences(type)) return;
    if (type.follow) type.follow(place);
    if (type.base) Follow(static_cast<char*>(place) + type.baseOffset, *type.base);
    for (auto& field : type.fields) Follow(static_cast<char*>(place) + field.offset, field.type());
    if (type.kind == Type::Kind::List)
        for (std::size_t i = 0, count = type.count(place); i < count; ++i) Follow(type.at(place, i), type.element());
    if (type.kind == Type::Kind::Map)
        type.each(place, [&](const void*, const void* value) { Follow(const_cast<void*>(value), type.element()); });
    if (type.kind == Type::Kind::Optional && type.at(place, 0)) Follow(type.at(place, 0), type.element());
}

// The copy is in no scene yet, so Add() calls no callbacks. Components must be added in the
// original order, because references are later moved to the copy by the component's index.
void Object::CopyInto(Object& copy) const {
    newestCopy = &copy;
    copy.name = name;
    copy.tag = tag;
    copy.layer = layer;
    copy.local = local;
    copy.activeSelf = activeSelf;
    copy.components.reserve(components.size());
    for (auto* component : components) {
        auto& twin = copy.Add(*component->componentClass);
        twin.enabled = component->enabled;
        if (auto* type = twin.componentClass->type)
            CopyFields(twin.componentClass->self(&twin), component->componentClass->self(component), *type);
    }
    copy.children.reserve(children.size());
    for (auto* child : children) {
        auto* below = new Object();
        below->parent = &copy;
        copy.children.push_back(below);
        child->CopyInto(*below);
    }
}

// Needs the complete copy, since a reference may point to an object that is copied later.
// References to objects outside the tree stay as they are.
void Object::FollowCopies() {
    for (auto* component : components)
        if (auto* type = component->componentClass->type) Follow(component->componentClass->self(component), *type);
    for (auto* child : children) child->FollowCopies();
}

// Without this, copying another tree that refers to this one would redirect its references to the
// old copy.
void Object::ForgetCopies() const {
    newestCopy = nullptr;
    for (auto* child : children) child->ForgetCopies();
}

// The result has neither parent nor scene and has had no callbacks. The caller must place it.
Object& Object::CopyTree() const {
    auto& copy = *new Object();
    CopyInto(copy);
    copy.FollowCopies();
    ForgetCopies();
    return copy;
}

Object& Object::Copy(Object* under) const {
    auto& copy = CopyTree();
    copy.SetParent(under, Keep::Local);
    return copy;
}

Object& Object::CopyAt(glm::vec3 position, glm::quat rotation, Object* under) const {
    auto& copy = CopyTree();
    Placement place{position, rotation, local.scale};
    // Set before SetParent(), so OnCreate sees the final place. Under an unrotated parent at x =
    // 10 with scale 2, position x = 14 becomes the local x = 2, and scale 1 becomes 0.5.
    copy.local = under ? under->World().In(place) : place;
    copy.SetParent(under, Keep::Local);
    return copy;
}
