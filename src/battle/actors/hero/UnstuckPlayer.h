#pragma once

#include "engine/world/Component.h"

/// Brings a hero who fell out of the arena back to the section's end.
class UnstuckPlayer : public Component {
public:
    void OnPhysicsStep() override;
    static void TryReportStuck();
    FIELDS(UnstuckPlayer)
};
