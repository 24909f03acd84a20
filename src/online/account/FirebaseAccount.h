#pragma once

#include <memory>
#include <string>

#include "engine/data/Type.h"
#include "engine/services/Services.h"

/// Whether the player signs in through the game service of his device.
enum class SocialAuthStatus { Unknown, Enabled, Disabled };

/// A part of the player's record that only the developers of the game can write.
struct PrivateUserState {
    bool is_debug = false;
    int league = 0;

    FIELDS(PrivateUserState, is_debug, league)
};

/// The player's account on our servers. It belongs to the player's profile in the game service or, if there is none, to
/// this device. Without a server nobody is signed in, and the game works on the device alone.
class FirebaseAccount {
public:
    /// A node in the hosted database.
    struct DatabaseRef {
        std::shared_ptr<IJsonDatabase> database;
        std::string path;
        explicit operator bool() const { return database != nullptr; }
    };
    static constexpr int maxTokenLifetime = 3590;  ///< seconds after which GetAPIToken() fetches a new token

    static inline std::string userId;  ///< empty while nobody is signed in
    static inline DatabaseRef userDatabaseRef;
    static inline PrivateUserState privateUserState;
    static inline bool fulled_initialized = false;  ///< whether the state may be synced

    /// Signs the player in. Only the first call has an effect. Never throws: errors are logged.
    static Task<> Initialize();
    static bool HasServer();
    /// Must be called before Initialize(), on devices that have a game service. Desktops have none.
    static void SetGameService(std::shared_ptr<IGameService>);
    static SocialAuthStatus StoredSocialAuthStatus();

    /// The token that identifies the player to our servers. Must not be logged. If the server doesn't know the user any
    /// more, the player is signed in as an anonymous user, whose state isn't synced.
    static Task<std::string> GetAPIToken();
    static bool IsTokenExpired();
    /// To be called when a server refuses the token before it has expired. The next GetAPIToken() fetches a new one.
    static void TokenRefused();

    static DatabaseRef GetDatabaseRefByUserId(const std::string& id);
    /// Returns a default record if there is none, or if it can't be read.
    static Task<PrivateUserState> GetPrivateUserStateFromRemoteConfig(std::string id);
    static void CheckFirstOpenTime();

    /// Links the player's profile in the game service to this user. If the profile already belongs to another user,
    /// signs the player in as that user.
    static Task<> LinkAccount();
    static Task<> UnlinkPlayGames();
    static Task<> UnlinkGameCenter() { return UnlinkPlayGames(); }  ///< a user has one game service, whatever its name
    /// True from the moment when LinkAccount() has changed the user until the first sync. Meanwhile, the device still
    /// has the state of the old user.
    static bool HasStateOfAnotherUser();
    static void EndUserSwitch();

private:
    static Task<> NewAuthLogic();
    static Task<std::string> FetchToken();
    static void SetUserId();
    static Task<> LoadUser();
};
