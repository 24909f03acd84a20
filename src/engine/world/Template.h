#pragma once

#include <map>

#include "engine/world/Assets.h"
#include "engine/world/Object.h"

/// A tree of objects from a file. The tree itself stays outside the world; copies of it enter the world. In the file,
/// small keys are the object's own and capitals are its components:
///
///     name: Play                  # also: tag, layer, active, at, turn, scale
///     template: Button            # takes in another template; what follows changes it
///     Image: {colour: sun}        # every component also knows `enabled: false`
///     PlayButtonController: {price: Price}
///     inside: {Label: {Text: {text: Play}}}
///     children: [{name: Price}]
class Template : public Asset {
public:
    ~Template() override;
    /// Throws when its file couldn't be read.
    const Object& Root() const;
    /// A copy in the world, in the active scene or under `parent`.
    Object& Copy(Object* parent = nullptr) const { return Root().Copy(parent); }

    void ReadFile(const Value& content, void* self, const Type&, Reading&) override;

    /// For readers of files: these make objects outside the world, too, below `parent`.
    static Object& NewOutsideWorld(Object* parent);
    Object& CopyOutsideWorld(Object& parent) const;

    FIELDS(Template)

protected:
    Object* root = nullptr;
    bool reading = false;
};

/// A whole scene as a template: a list of its root objects, below an object that never enters the world.
class SceneTemplate : public Template {
public:
    void ReadFile(const Value& content, void* self, const Type&, Reading&) override;
    /// Its files are called "Main.Scene.yaml".
    static Type DescribedType() { return described::RecordTypeOf<SceneTemplate>("Scene", {}); }
};
