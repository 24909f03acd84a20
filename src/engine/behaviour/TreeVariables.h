#pragma once

#include <glm/glm.hpp>
#include <map>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/world/Object.h"

/// The named variables that the tasks of a behaviour tree share. Other code sets variables to control the tree, and all
/// tasks that use them read the new value at once. `Engine::TreeVariables()` are shared by all trees.
class TreeVariables {
public:
    using Value = std::variant<float, int, bool, std::string, glm::vec3, Ref<Object>, std::vector<Ref<Object>>>;

    /// Throws if the variable exists with another type, except that a float accepts a whole number.
    void Set(std::string_view name, Value value);
    /// Returns nullptr if there is no such variable, or if it has another type.
    template <class T>
    const T* Find(std::string_view name) const {
        auto found = values.find(name);
        return found == values.end() ? nullptr : std::get_if<T>(&found->second);
    }
    /// Returns the variable itself, and creates it if necessary. Throws if it has another type. Its address stays valid
    /// as long as this object exists.
    template <class T>
    T& Place(const std::string& name) {
        auto& value = values.try_emplace(name, T()).first->second;
        if (auto* place = std::get_if<T>(&value)) return *place;
        ThrowOther(name, value, T());
    }
    /// Copies the variables that don't exist here yet.
    void Take(const TreeVariables&);

    std::map<std::string, Value, std::less<>> values;

private:
    [[noreturn]] static void ThrowOther(std::string_view name, const Value& held, const Value& wanted);
};
