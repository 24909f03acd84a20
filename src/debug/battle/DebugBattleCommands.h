#pragma once

#include "engine/ui/controls/Button.h"

/// Buttons that work only in a battle.
class DebugBattleCommands : public Component {
public:
    /// One blow of the hero for each living enemy, as strong as its health. It can miss like any other.
    static void KillAllOnSection();

    void OnStart() override;

private:
    Ref<Button> toggleAttack, killAll;

public:
    FIELDS(DebugBattleCommands, toggleAttack, killAll)
};
