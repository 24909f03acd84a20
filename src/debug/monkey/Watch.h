#pragma once

#include <string>

#include "engine/base/Disposable.h"

class Player;
class Script;

/// What must never be, whatever a player does: an error in the log, less than nothing of a currency, a clock that
/// stands still without a popup, a battle that goes on below one, input that stays blocked without a tutorial.
class Watch {
public:
    Watch();
    /// Throws an Error that says what is wrong. What may pass by itself is given some seconds to do so.
    void Check(Script&);

private:
    std::string firstError;
    Disposables disposables;
};

/// The menu is there with nothing over it, and he can go on from it.
bool IsAtHome();
/// Nullptr outside a battle, and while that waits behind the squad road.
Player* HeroInSight();
