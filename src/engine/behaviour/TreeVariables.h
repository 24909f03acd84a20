#pragma once

#include <glm/glm.hpp>
#include <map>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/base/Error.h"
#include "engine/world/Object.h"

/// The named variables that the tasks of a behaviour tree share. Other code sets them here to control the tree, and
/// every task that is bound to a variable reads the new value at once. `Engine::TreeVariables()` are shared by all
/// trees.
class TreeVariables {
public:
    using Value = std::variant<float, int, bool, std::string, glm::vec3, Ref<Object>, std::vector<Ref<Object>>>;

    /// Throws when the variable has a value of another type.
    void Set(std::string_view name, Value value);
    /// Nullptr when there is no such variable, or it has another type.
    template <class T>
    const T* Find(std::string_view name) const {
        auto found = values.find(name);
        return found == values.end() ? nullptr : std::get_if<T>(&found->second);
    }
    /// The variable's own value, which keeps its address as long as this object lives. Created when it is new.
    template <class T>
    T& Place(const std::string& name) {
        auto& value = values.try_emplace(name, T()).first->second;
        if (auto* place = std::get_if<T>(&value)) return *place;
        ThrowOther(name, value, T());
    }
    /// Adds the variables that aren't here yet.
    void Take(const TreeVariables&);

    std::map<std::string, Value, std::less<>> values;

private:
    [[noreturn]] static void ThrowOther(std::string_view name, const Value& held, const Value& wanted);
};
