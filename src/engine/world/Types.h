#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>

#include "engine/base/Log.h"
#include "engine/world/Component.h"

/// The classes that content can use by their names. Each module registers its own, for example in
/// `RegisterBattleActors(types)`.
class Types {
public:
    /// Adds a component or a class of another family, such as assets or tree tasks. The base class of a family has
    /// `using Family = Base;`.
    template <class T>
    void Add() {
        using Family = typename T::Family;
        if constexpr (std::is_same_v<Family, Component>) {
            auto& known = ComponentClass::Of<T>();
            if (components.emplace(known.name, &known).first->second != &known) LogDuplicate(known.name);
        } else {
            auto& type = TypeOf<T>();
            Class known{&type, []() -> void* { return static_cast<Family*>(new T()); },
                        [](void* made) -> void* { return static_cast<T*>(static_cast<Family*>(made)); }};
            if (classes.insert({{typeid(Family), type.name}, known}).first->second.type != &type)
                LogDuplicate(type.name);
        }
    }

    /// Returns nullptr if there is no component of this name.
    const ComponentClass* FindComponent(std::string_view name) const {
        auto found = components.find(name);
        return found == components.end() ? nullptr : found->second;
    }

    const auto& Components() const { return components; }  ///< all components by their names

    /// A new object of a class, and what is needed to read its fields. Empty if there is no such class.
    template <class Family>
    struct Made {
        std::unique_ptr<Family> thing;
        void* self = nullptr;
        const Type* type = nullptr;
    };
    template <class Family>
    Made<Family> Make(std::string_view name) const {
        auto found = classes.find({typeid(Family), std::string(name)});
        if (found == classes.end()) return {};
        void* made = found->second.make();
        return {std::unique_ptr<Family>(static_cast<Family*>(made)), found->second.self(made), found->second.type};
    }

private:
    static void LogDuplicate(const std::string& name) { Log::Error("a second class is called \"" + name + "\""); }

    struct Class {
        const Type* type;
        void* (*make)();
        void* (*self)(void* made);
    };
    std::map<std::string, const ComponentClass*, std::less<>> components;
    std::map<std::pair<std::type_index, std::string>, Class> classes;
};
