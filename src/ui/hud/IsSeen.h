#pragma once

#include "engine/ui/Visual.h"
#include "engine/world/Object.h"

/// Whether the player can see a widget: it is active, and no group has faded it out.
inline bool IsSeen(const Object& widget) {
    if (!widget.IsActive()) return false;
    for (auto* object = &widget; object; object = object->Parent())
        if (auto* group = object->Find<FadeGroup>(); group && group->opacity <= 0) return false;
    return true;
}
