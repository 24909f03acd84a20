#pragma once

#include <map>

#include "engine/world/Assets.h"
#include "engine/world/Object.h"

/// A tree of objects from a file. The tree itself stays outside of the world; Copy() puts copies of it into the world.
/// In the file, keys that begin with a small letter belong to the object, and those with a capital are its components:
///
///     name: Play                  # also: tag, layer, active, at, turn, scale
///     template: Button            # takes in another template; what follows changes it
///     Image: {colour: sun}        # every component also knows `enabled: false`
///     PlayButtonController: {price: Price}
///     inside: {Label: {Text: {text: Play}}}    # changes an object that the template has created
///     children: [{name: Price}]
class Template : public Asset {
public:
    ~Template() override;
    /// Throws if the file couldn't be read.
    const Object& Root() const;
    /// Copies the tree into the world, under `parent` or as a root of the active scene.
    Object& Copy(Object* parent = nullptr) const { return Root().Copy(parent); }

    void ReadFile(const Value& content, void* self, const Type&, Reading&) override;

    /// Only for reading files: these create objects below `parent` that aren't in the world.
    static Object& NewOutsideWorld(Object* parent);
    Object& CopyOutsideWorld(Object& parent) const;

    FIELDS(Template)

protected:
    Object* root = nullptr;
    bool reading = false;
};

/// A whole scene. The file is a list of its root objects. They are children of an object that never enters the world.
class SceneTemplate : public Template {
public:
    void ReadFile(const Value& content, void* self, const Type&, Reading&) override;
    /// Loads the templates of a scene and those that they include, a few in each frame, so that the scene itself will
    /// load within a short frame. Does nothing if the scene was loaded before.
    static Routine LoadAhead(std::string scene);
    /// The type is called "Scene", so the files are named like "Main.Scene.yaml".
    static constexpr const char* describedName = "Scene";
    static Type DescribedType() { return described::RecordTypeOf<SceneTemplate>(describedName, {}); }
};
