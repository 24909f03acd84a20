#pragma once

#include "core/StartOptions.h"
#include "engine/services/Services.h"

/// The notifications of a closed game. Each is a timer of the desktop's session, which starts the game's own program
/// with `--reminder`; that shows it, and starts the game when the player clicks it.
struct Reminders {
    static void Leave(const std::vector<INotifications::Notification>&);
    /// Those of this player's folder, also what is on the screen.
    static void Clear();
    /// Until it is clicked or gone.
    static void Show(const StartOptions&);
};
