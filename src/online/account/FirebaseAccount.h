#pragma once

#include <memory>
#include <string>

#include "engine/data/Type.h"
#include "engine/services/Services.h"

struct PlayerState;

/// What only the makers of the game write about a player.
struct PrivateUserState {
    bool is_debug = false;

    FIELDS(PrivateUserState, is_debug)
};

/// Who the player is to our servers: an id made at the first start and kept on the device. Whoever copies it to another
/// device plays the same game there.
class FirebaseAccount {
public:
    /// The player's own node of the hosted database.
    struct DatabaseRef {
        std::shared_ptr<IJsonDatabase> database;
        std::string path;
        explicit operator bool() const { return database != nullptr; }
    };
    static inline std::string userId;
    static inline DatabaseRef userDatabaseRef;
    static inline PrivateUserState privateUserState;
    static inline bool fulled_initialized = false;  ///< the server has answered; until then the device's copy counts

    /// Never fails: without a server, or with one that is down, the game goes on alone.
    static Task<> SignIn(std::string databaseAddress);
    /// Proves to our servers who asks. Never log it.
    static Task<std::string> GetAPIToken();
    static void SetFirstOpenTime(PlayerState&);
};
