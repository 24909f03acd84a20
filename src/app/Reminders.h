#pragma once

#include "core/StartOptions.h"
#include "engine/services/Services.h"

/// Notifications while the game is closed. Each is a timer in the desktop's session, which starts the game's program
/// with `--reminder`. That shows the notification, and starts the game when the player clicks it.
struct Reminders {
    static void Leave(const std::vector<INotifications::Notification>&);
    /// Removes this player's reminders, including those on the screen.
    static void Clear();
    /// Shows the notification in `options.reminder`, and waits until it is gone or clicked. A click starts the game.
    static void Show(const StartOptions&);
};
