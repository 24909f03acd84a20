#pragma once

#include <functional>

#include "engine/flow/Routine.h"

struct PlayerState;

/// Compares the player's state with its copy in the hosted database. The one whose last sync was later is the newer one
/// and wins as a whole. Whatever goes wrong is thrown, and the next sync sets it right.
class FirebaseDataSyncAdapter {
public:
    using TakeOver = std::function<void(const PlayerState& newer)>;

    /// The player is signed in and the server has answered.
    static bool IsReady();
    /// Hands over a newer copy, and changes nothing there. The state must outlive the routine.
    static Routine Download(const PlayerState&, TakeOver);
    /// Hands over a newer copy, or uploads what differs. Then both bear the same time stamp. When another device writes
    /// meanwhile, its copy is read and compared again.
    static Routine Sync(PlayerState&, TakeOver);
    /// Removes the copy.
    static Routine ForceErase();
};
