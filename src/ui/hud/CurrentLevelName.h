#pragma once

#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

/// Tells the makers of the game which section they are in.
class CurrentLevelName : public Component {
public:
    void OnCreate() override;

    FIELDS(CurrentLevelName)
};
