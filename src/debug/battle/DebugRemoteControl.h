#pragma once

#include <string>

#include "engine/world/Component.h"

/// Reads the record "play" that a developers' tool can write for a tester in the database, and takes the hero to the
/// section in which the level is set to begin. A "play" record is only logged: it doesn't start a battle yet. Put
/// `RemoveOnProduction` before this component.
class DebugRemoteControl : public Component {
public:
    /// Logs the record, once for each id. Throws when it can't be read.
    static void DoPlay(const std::string& json);
    Routine MoveToSection();

    void OnStart() override;

    FIELDS(DebugRemoteControl)

private:
    Routine Watch();
};
