#pragma once

#include <string>

#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

/// One more row of a list: a copy of its hidden original, called by the words that it shows. Without a parent it stands
/// beside the original.
inline Object& AddDebugRow(const Object& original, const std::string& words, Object* parent = nullptr) {
    auto& row = original.Copy(parent ? parent : original.Parent());
    row.name = words;
    row.FindInChildren<Text>(Object::Look::All)->SetValue(words);
    row.SetActive(true);
    return row;
}
