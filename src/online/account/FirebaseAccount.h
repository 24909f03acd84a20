#pragma once

#include <memory>
#include <string>

#include "engine/data/Type.h"
#include "engine/services/Services.h"

/// Whether the device's game service is used to sign in.
enum class SocialAuthStatus { Unknown, Enabled, Disabled };

/// The part of a player's record that only the game's developers can write.
struct PrivateUserState {
    bool is_debug = false;
    int league = 0;

    FIELDS(PrivateUserState, is_debug, league)
};

/// The player's account on our servers: the user of the game-service profile, else one that the backend keeps for this
/// device. Without a server nobody is signed in, and the game works on the device alone.
class FirebaseAccount {
public:
    /// A node of the hosted database.
    struct DatabaseRef {
        std::shared_ptr<IJsonDatabase> database;
        std::string path;
        explicit operator bool() const { return database != nullptr; }
    };
    static constexpr int maxTokenLifetime = 3590;  ///< seconds of network time

    static inline std::string userId;  ///< empty: nobody is signed in
    static inline DatabaseRef userDatabaseRef;
    static inline PrivateUserState privateUserState;
    static inline bool fulled_initialized = false;  ///< whether the state may be synced

    /// Signs in, once. Never throws: errors are logged.
    static Task<> Initialize();
    static bool HasServer();
    /// Desktops have no game service. Call it before `Initialize`.
    static void SetGameService(std::shared_ptr<IGameService>);
    static SocialAuthStatus StoredSocialAuthStatus();

    /// The token that proves to our servers who is asking. Never log it. When the server doesn't know the user any
    /// more, the player gets an anonymous user, whose state isn't synced.
    static Task<std::string> GetAPIToken();
    static bool IsTokenExpired();
    /// Call it when a server refuses the token before it expires: the next GetAPIToken() fetches a new one.
    static void TokenRefused();

    static DatabaseRef GetDatabaseRefByUserId(const std::string& id);
    /// A default record when it can't be read.
    static Task<PrivateUserState> GetPrivateUserStateFromRemoteConfig(std::string id);
    static void CheckFirstOpenTime();

    /// Links the player's game-service profile to this user. If the profile has a user already, the player becomes that
    /// user.
    static Task<> LinkAccount();
    static Task<> UnlinkPlayGames();
    /// True after LinkAccount() has changed the user, until the first sync: the device still has the old user's state.
    static bool HasStateOfAnotherUser();
    static void EndUserSwitch();

private:
    static Task<> NewAuthLogic();
    static Task<std::string> FetchToken();
    static void SetUserId();
    static Task<> LoadUser();
};
