#pragma once

#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

/// Shows the name of the current level and section to testers. Without the debug mode it destroys itself.
class CurrentLevelName : public Component {
public:
    void OnCreate() override;

    FIELDS(CurrentLevelName)
};
