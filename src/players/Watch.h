#pragma once

#include <string>

#include "engine/base/Disposable.h"

class Player;
class Script;

/// Checks what must be true whatever a player does: the log has no error, no currency is negative, the clock stops only
/// for a popup, no battle runs below a popup, and input is blocked only by a tutorial.
class Watch {
public:
    Watch();
    /// Throws an Error that says what is wrong. Some states are errors only when they last for seconds.
    void Check(Script&);

private:
    std::string firstError;
    Disposables disposables;
};

/// Whether the menu is open and can be used, with no popup over it.
bool IsAtHome();
/// The hero of the running battle. Nullptr outside a battle, and while the squad road is played before it.
Player* VisibleHero();
