/*
 * Turns parsed files into trees of objects that stay outside of the world. For each entry a reader
 * first creates the object, empty or as a copy of an included template, and then applies the
 * entry's members to it, down through components, children and inner objects. References between
 * objects are collected on the way and bound once the tree is complete. A scene's file is a list
 * whose entries share one holder, and its templates can be loaded ahead over several frames.
 */
#include "engine/world/Template.h"

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/data/Document.h"
#include "engine/data/Forms.h"
#include "engine/draw/Theme.h"
#include "engine/world/Layers.h"
#include "engine/world/Types.h"

// An empty result means success; otherwise `found` is null. Only the tree of one file is searched,
// beginning with the name of its root.
std::string BindObject(const Value& text, Object& file, Object*& found) {
    auto& name = text.AsText();
    found = file.name == name ? &file : file.FindDeep(name);
    return found ? "" : fmt::format("no object here is called \"{}\"", name);
}

/// Replaces names such as "$body" by the numbers that the theme has for them.
static void FillInMeasures(Value& value) {
    if (value.IsList())
        for (auto& item : value.AsList()) FillInMeasures(item);
    else if (value.IsMap())
        for (auto& member : value.AsMap()) FillInMeasures(member.value);
    else if (value.IsText() && value.AsText().starts_with('$'))
        if (auto number = Engine::Theme().Measure(value.AsText().substr(1))) value.data = *number;
}

/// Reads a file and creates its objects outside of the world.
class TemplateReader {
public:
    TemplateReader(Object& file, Reading& how) : file(file), how(how) {}

    void ReadObject(const Value& from, Object& object) {
        for (auto& member : from.AsMap()) {
            // Find() gives the first member of a name, so a later duplicate has another address.
            // For {tag: a, tag: b}, b is reported and skipped.
            if (from.Find(member.name) != &member.value) {
                how.Problem(member.value,
                            fmt::format("{}.{} is given twice: the first value counts", object.name, member.name));
                continue;
            }
            // Caught for each member, so that one bad value costs only itself. Objects further
            // down go through ReadObject() too and catch their own errors.
            try {
                ReadMember(member.name, member.value, object);
            } catch (const std::exception& error) {
                how.Problem(member.value, fmt::format("{}.{}: {}", object.name, member.name, error.what()));
            }
        }
    }

    // Must run after the whole file was read, because a component may refer to an object that
    // comes later in it.
    void BindReferences() {
        for (auto& [binding, holder] : bindings) {
            auto problem = binding.type->bind(binding.reference, binding.text, *holder, file);
            if (!problem.empty()) how.Problem(binding.text, fmt::format("{}: {}", holder->name, problem));
        }
    }

private:
    void ReadMember(const std::string& key, const Value& value, Object& object) {
        if (std::isupper(static_cast<unsigned char>(key[0]))) return ReadComponent(key, value, object);
        if (key == "name")
            object.name = value.AsText();
        else if (key == "tag")
            object.tag = value.AsText();
        else if (key == "layer")
            object.layer = Layers::Named(value.AsText());
        else if (key == "active")
            object.SetActive(value.AsBool());
        else if (key == "at")
            object.SetLocalPosition(ReadAs<glm::vec3>(value));
        else if (key == "turn")
            object.SetLocalRotation(FromAngles(ReadAs<glm::vec3>(value)));
        else if (key == "scale")
            object.SetLocalScale(ReadAs<glm::vec3>(value));
        else if (key == "children")
            ReadChildren(value, object);
        else if (key == "inside")
            ReadInside(value, object);
        else if (key != "template")
            throw Error("an object has no such key");  // "template" was handled in NewObject()
    }

    void ReadComponent(const std::string& name, const Value& value, Object& object) {
        auto* known = Engine::Types().FindComponent(name);
        if (!known) throw Error("there is no such component");
        Component* component = nullptr;
        // A copy of a template may hold this component already. Then its fields are changed
        // instead of adding a second one. Among several of the same class, the last one is taken.
        for (auto* held : object.Components())
            if (&held->Class() == known) component = held;
        if (!component) component = &object.Add(*known);
        if (value.IsNull()) return;
        // A copy, because `value` is const while the fields lose `enabled`, which is applied
        // separately, and get their measures filled in.
        Value fields = value;
        if (auto* enabled = value.Find("enabled")) component->SetEnabled(enabled->AsBool());
        std::erase_if(fields.AsMap(), [](auto& member) { return member.name == "enabled"; });
        FillInMeasures(fields);
        ReadInto(fields, known->self(component), *known->type, how);
        // Taken out after each component, while it is still known which object holds it. Emptying
        // the list keeps these bindings from being added again with the next component.
        for (auto& binding : std::exchange(how.bindings, {})) bindings.emplace_back(binding, &object);
    }

    void ReadChildren(const Value& value, Object& object) {
        for (auto& child : value.AsList()) ReadObject(child, NewObject(child, object));
    }

    /// Changes objects that a template has created. Each key is the name of an object, at any depth.
    void ReadInside(const Value& value, Object& object) {
        for (auto& [name, changes] : value.AsMap()) {
            if (auto* found = object.FindDeep(name))
                ReadObject(changes, *found);
            else
                how.Problem(changes, fmt::format("nothing inside {} is called \"{}\"", object.name, name));
        }
    }

public:
    /// Returns an empty object, or a copy of the template that `from` refers to.
    Object& NewObject(const Value& from, Object& parent) {
        if (auto* taken = from.Find("template")) {
            // If the template can't be loaded or includes itself, the problem is noted and an
            // empty object takes its place, so the entry's other members can still be read.
            try {
                return LoadAsset<Template>(taken->AsText())->CopyOutsideWorld(parent);
            } catch (const std::exception& error) {
                how.Problem(*taken, error.what());
            }
        }
        return Template::NewOutsideWorld(&parent);
    }

private:
    Object& file;
    Reading& how;
    std::vector<std::pair<Reading::Binding, Object*>> bindings;
};

Template::~Template() {
    if (root) root->Destroy();
}

const Object& Template::Root() const {
    if (!root) throw Error(fmt::format("{} can't be used: its file is damaged", Name()));
    return *root;
}

Object& Template::NewOutsideWorld(Object* parent) {
    auto* object = new Object();
    object->parent = parent;
    if (parent) parent->children.push_back(object);
    return *object;
}

Object& Template::CopyOutsideWorld(Object& parent) const {
    // Tested before Root(), which would blame a damaged file instead: `root` is still null while
    // the template that a file is based on gets copied.
    if (reading) throw Error(fmt::format("{} includes itself as a template", Name()));
    auto& copy = Root().CopyTree();
    copy.parent = &parent;
    parent.children.push_back(&copy);
    return copy;
}

void Template::ReadFile(const Value& content, void*, const Type&, Reading& how) {
    // The root can be based on another template. So it is created like a child, under a temporary parent.
    reading = true;
    auto& holder = NewOutsideWorld(nullptr);
    TemplateReader maker(holder, how);
    root = &maker.NewObject(content, holder);
    // Both links must be cut before Destroy(), or the temporary holder would still have the new
    // root as its child.
    root->parent = nullptr;
    holder.children.clear();
    holder.Destroy();
    // Replaces the name that came from a copied template. This happens before the members are
    // read, so a `name` in the file still wins.
    root->name = Name();
    // A second reader, because the first one would look for references below the holder.
    TemplateReader reader(*root, how);
    reader.ReadObject(content, *root);
    reader.BindReferences();
    reading = false;
}

void SceneTemplate::ReadFile(const Value& content, void*, const Type&, Reading& how) {
    root = &NewOutsideWorld(nullptr);
    // One reader serves all entries and binds at the end, so a reference can reach an object under
    // another root of the scene.
    TemplateReader reader(*root, how);
    for (auto& object : content.AsList()) reader.ReadObject(object, reader.NewObject(object, *root));
    reader.BindReferences();
}

/// Lists the assets that a file of a template includes as `template`, or that a component, such as a map's slot for a
/// section, names as its `data`.
static void ListIncluded(const Value& from, std::vector<std::string>& names) {
    if (from.IsList())
        for (auto& item : from.AsList()) ListIncluded(item, names);
    if (!from.IsMap()) return;
    for (auto& [key, value] : from.AsMap()) {
        if ((key == "template" || key == "data") && value.IsText())
            names.push_back(value.AsText());
        else
            ListIncluded(value, names);
    }
}

/// The names of the templates that a file includes. Empty if the file was loaded before, or can't be read: then loading
/// it will report that.
static std::vector<std::string> IncludedBy(const std::string& name, std::string_view type) {
    std::vector<std::string> names;
    try {
        auto& assets = Engine::Assets();
        if (!assets.IsLoaded(name, type)) ListIncluded(ParseYaml(ReadTextFile(assets.PathOf(name, type)), name), names);
    } catch (const std::exception&) {
        names.clear();
    }
    return names;
}

Routine SceneTemplate::LoadAhead(std::string scene) {
    constexpr int inAFrame = 8;
    int count = 0;
    for (int i = 0; i < 2; ++i) co_await NextFrame();  // in which the loading screen appears and must be painted
    for (auto& part : IncludedBy(scene, describedName)) {
        // Inner templates come first, so that loading the part finds them ready. `count` runs on
        // across the parts: with five inner ones in each of two parts, its wait comes after the
        // third of the second part.
        for (auto& inner : IncludedBy(part, Template::describedName)) {
            Engine::Assets().Find<Template>(inner);
            if (++count % inAFrame == 0) co_await NextFrame();
        }
        co_await NextFrame();
        Engine::Assets().Find<Template>(part);
    }
}
