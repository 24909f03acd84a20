#pragma once

#include <functional>

#include "engine/flow/Routine.h"

struct PlayerState;

/// Compares the player's state with its copy in the hosted database. The one that was synced later replaces the other
/// as a whole. All errors are thrown; the next sync repairs what one has left.
class FirebaseDataSyncAdapter {
public:
    using TakeOver = std::function<void(const PlayerState& newer)>;

    /// Whether the player is signed in and the server has answered.
    static bool IsReady();
    /// Passes a newer copy to `TakeOver`, and changes nothing in the database. The state must outlive the routine.
    static Routine Download(const PlayerState&, TakeOver);
    /// Passes a newer copy to `TakeOver`, or uploads the differences. Then both have the same time stamp. When another
    /// device writes meanwhile, its copy is read and compared again.
    static Routine Sync(PlayerState&, TakeOver);
    /// Deletes the copy.
    static Routine ForceErase();
};
