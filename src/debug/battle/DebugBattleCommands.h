#pragma once

#include "engine/ui/controls/Button.h"

/// Buttons that work only in a battle.
class DebugBattleCommands : public Component {
public:
    /// The hero hits each living enemy once, with a damage as high as its health. The hits can miss.
    static void KillAllOnSection();

    void OnStart() override;

private:
    Ref<Button> toggleAttack, killAll;

public:
    FIELDS(DebugBattleCommands, toggleAttack, killAll)
};
