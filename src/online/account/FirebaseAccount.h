#pragma once

#include <memory>
#include <string>

#include "engine/data/Type.h"
#include "engine/services/Services.h"

/// Whether the game service of the device signs the player in.
enum class SocialAuthStatus { Unknown, Enabled, Disabled };

/// What only the makers of the game write about a player.
struct PrivateUserState {
    bool is_debug = false;
    int league = 0;

    FIELDS(PrivateUserState, is_debug, league)
};

/// Who the player is to our servers: the user of his game-service profile, else the one that the backend keeps for this
/// device. Without a server nobody is signed in, and the game goes on alone.
class FirebaseAccount {
public:
    /// A node of the hosted database.
    struct DatabaseRef {
        std::shared_ptr<IJsonDatabase> database;
        std::string path;
        explicit operator bool() const { return database != nullptr; }
    };
    static constexpr int maxTokenLifetime = 3590;  ///< seconds of trusted time

    static inline std::string userId;  ///< empty: nobody is signed in
    static inline DatabaseRef userDatabaseRef;
    static inline PrivateUserState privateUserState;
    static inline bool fulled_initialized = false;  ///< his state may be synced; until then the device's copy counts

    /// Signs in, once. Never fails: the log says what went wrong.
    static Task<> Initialize();
    static bool HasServer();
    /// A desktop has none. Before `Initialize`.
    static void SetGameService(std::shared_ptr<IGameService>);
    static SocialAuthStatus StoredSocialAuthStatus();

    /// Proves to our servers who asks. Never log it. A user whom the server has lost goes on as an anonymous one, whose
    /// state isn't synced.
    static Task<std::string> GetAPIToken();
    static bool IsTokenExpired();
    /// A server didn't take it, whatever the clock says: the next call gets a new one.
    static void TokenRefused();

    static DatabaseRef GetDatabaseRefByUserId(const std::string& id);
    /// The default one when it can't be read.
    static Task<PrivateUserState> GetPrivateUserStateFromRemoteConfig(std::string id);
    static void CheckFirstOpenTime();

    /// Joins the player's game-service profile to this user, or becomes the user who has it already.
    static Task<> LinkAccount();
    static Task<> UnlinkPlayGames();
    /// From such a change of users until the first sync after it, the state on the device is still the old user's.
    static bool HasStateOfAnotherUser();
    static void StateIsHisNow();

private:
    static Task<> NewAuthLogic();
    static Task<std::string> FetchToken();
    static void SetUserId();
    static Task<> FollowUser();
};
