#pragma once

#include <glm/glm.hpp>
#include <map>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/base/Error.h"
#include "engine/world/Object.h"

/// What the tasks of a behaviour tree share, by name. Whoever steers the tree writes here, and every task that is bound
/// to a variable reads the new value at once. `Engine::TreeVariables()` are those of all trees.
class TreeVariables {
public:
    using Value = std::variant<float, int, bool, std::string, glm::vec3, Ref<Object>, std::vector<Ref<Object>>>;

    /// Throws when the variable holds something of another kind.
    void Set(std::string_view name, Value value);
    /// Nullptr when there is none, or of another kind.
    template <class T>
    const T* Find(std::string_view name) const {
        auto found = values.find(name);
        return found == values.end() ? nullptr : std::get_if<T>(&found->second);
    }
    /// Where the variable lives, for as long as these variables do. Made when it is new.
    template <class T>
    T& Place(const std::string& name) {
        auto& value = values.try_emplace(name, T()).first->second;
        if (auto* place = std::get_if<T>(&value)) return *place;
        ThrowOther(name, value, T());
    }
    /// Adds those that aren't here yet.
    void Take(const TreeVariables&);

    std::map<std::string, Value, std::less<>> values;

private:
    [[noreturn]] static void ThrowOther(std::string_view name, const Value& held, const Value& wanted);
};
