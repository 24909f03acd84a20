#pragma once

#include <string>

#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

/// Adds a row to a list: a copy of the hidden row `original`, with the name and the text `words`. Without `parent`, the
/// row is placed beside the original.
inline Object& AddDebugRow(const Object& original, const std::string& words, Object* parent = nullptr) {
    auto& row = original.Copy(parent ? parent : original.Parent());
    row.name = words;
    row.FindInChildren<Text>(Object::Look::All)->SetValue(words);
    row.SetActive(true);
    return row;
}
