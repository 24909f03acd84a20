#pragma once

#include <string>

#include "engine/world/Component.h"

/// Watches the "play" record that a tool may leave in the tester's read-only node, and carries the hero forward in a
/// level that names a section to begin in. A record is only noted: nothing is started from it yet. Put
/// `RemoveOnProduction` before it.
class DebugRemoteControl : public Component {
public:
    /// Once for each id. Throws for a record that can't be read.
    static void DoPlay(const std::string& json);
    Routine MoveToSection();

    void OnStart() override;

    FIELDS(DebugRemoteControl)

private:
    Routine Watch();
};
