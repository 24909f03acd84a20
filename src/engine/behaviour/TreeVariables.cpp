/*
 * Stores the variables so that each keeps the type it was first given: setting or placing another
 * type ends in an error that names both types.
 */
#include "engine/behaviour/TreeVariables.h"

#include <fmt/format.h>

static std::string_view KindOf(const TreeVariables::Value& value) {
    // In the order of the alternatives of `Value`, since `index()` picks the name.
    static constexpr std::string_view names[] = {"a number", "a whole number", "a flag",           "a text",
                                                 "a vector", "an object",      "a list of objects"};
    return names[value.index()];
}

void TreeVariables::ThrowOther(std::string_view name, const Value& held, const Value& wanted) {
    throw Error(fmt::format("${} is {}, not {}", name, KindOf(held), KindOf(wanted)));
}

void TreeVariables::Set(std::string_view name, Value value) {
    auto found = values.find(name);
    if (found == values.end()) {
        values.emplace(name, std::move(value));
    } else if (found->second.index() == value.index()) {
        found->second = std::move(value);
    } else if (auto* number = std::get_if<float>(&found->second); number && std::get_if<int>(&value)) {
        *number = float(std::get<int>(value));
    } else {
        // A float for a whole-number variable ends here too: only an int for a float is converted.
        ThrowOther(name, found->second, value);
    }
}

void TreeVariables::Take(const TreeVariables& others) {
    for (auto& [name, value] : others.values) values.try_emplace(name, value);
}
