#pragma once

#include <string>

#include "engine/base/Disposable.h"

class Player;
class Script;

/// Checks what must hold whatever a player does: no error in the log, no negative currency, no stopped clock without a
/// popup, no battle running below a popup, no blocked input without a tutorial.
class Watch {
public:
    Watch();
    /// Throws an Error that says what is wrong. Some states are errors only when they last for seconds.
    void Check(Script&);

private:
    std::string firstError;
    Disposables disposables;
};

/// Whether the menu is open with nothing over it, and can be used.
bool IsAtHome();
/// Nullptr outside a battle, and while the squad road is played before it.
Player* VisibleHero();
