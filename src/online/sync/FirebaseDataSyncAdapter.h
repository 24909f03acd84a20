#pragma once

#include <functional>

#include "engine/flow/Routine.h"

struct PlayerState;

/// Compares the player's state with its copy in the hosted database. The newer one replaces the other as a whole. All
/// errors are thrown. The next sync repairs an incomplete one.
class FirebaseDataSyncAdapter {
public:
    using TakeOver = std::function<void(const PlayerState& newer)>;

    /// Whether the state can be synced: the player is signed in, and not as an anonymous user. If not, logs what is
    /// missing.
    static bool IsReady();
    /// If the copy is newer, passes it to `TakeOver`. Doesn't change the database. The state
    /// must exist until the routine ends.
    static Routine Download(const PlayerState&, TakeOver);
    /// If the copy is newer, passes it to `TakeOver`, otherwise uploads the differences. After that, both have the same
    /// time stamp. If another device changes the copy meanwhile, reads and compares it again.
    static Routine Sync(PlayerState&, TakeOver);
    /// Whether the last upload of this device contained everything that is in this state. Then nothing is lost when a
    /// newer copy replaces the state.
    static bool IsUploaded(const PlayerState&);
    /// Deletes the copy in the database.
    static Routine ForceErase();
};
