#pragma once

#include "engine/world/Component.h"

/// Moves a hero who fell out of the arena to the end of the current section.
class UnstuckPlayer : public Component {
public:
    void OnPhysicsStep() override;
    static void TryReportStuck();
    FIELDS(UnstuckPlayer)
};
