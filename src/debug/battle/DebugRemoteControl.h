#pragma once

#include <string>

#include "engine/world/Component.h"

/// Reads the record "play" that a developers' tool can write for a tester into the database, and only logs it: it
/// doesn't start a battle yet. Also takes the hero to the section in which the level is set to begin. Put
/// `RemoveOnProduction` before this component, so that it works only for testers.
class DebugRemoteControl : public Component {
public:
    /// Logs the record, unless it has the id of the last one. Throws if it can't be read.
    static void DoPlay(const std::string& json);
    Routine MoveToSection();

    void OnStart() override;

    FIELDS(DebugRemoteControl)

private:
    Routine Watch();
};
