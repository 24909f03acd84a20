#pragma once

#include "engine/ui/controls/Button.h"

/// The buttons of the debug panel that work only in a battle.
class DebugBattleCommands : public Component {
public:
    /// The hero hits each living enemy once, with a damage as high as the enemy's health. An enemy survives if the hit
    /// misses.
    static void KillAllOnSection();

    void OnStart() override;

private:
    Ref<Button> toggleAttack, killAll;

public:
    FIELDS(DebugBattleCommands, toggleAttack, killAll)
};
