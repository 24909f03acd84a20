#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Signal.h"
#include "engine/data/Type.h"
#include "engine/data/Value.h"
#include "engine/flow/Task.h"

// Interfaces to services outside of the game. The game can be played without them: if a service isn't configured or
// doesn't answer, its tasks fail with a readable Error.

/// A JSON document on a server. Parts of it are read and written by paths such as "users/7/level".
class IJsonDatabase {
public:
    struct Node {
        std::string json;     ///< the JSON text of everything below the path; empty if there is nothing
        std::string version;  ///< changes whenever the content changes
    };
    virtual ~IJsonDatabase() = default;
    virtual Task<Node> Read(std::string path) = 0;
    /// Replaces several children of a node, either all or none of them; null removes a child. If `version` is given and
    /// the node has changed since that version, nothing is written and the result is false.
    virtual Task<bool> Update(std::string path, Value::Map children, std::string version = "") = 0;
};

/// Settings that the developers can change after the release of the game.
class IRemoteFlags {
public:
    virtual ~IRemoteFlags() = default;
    virtual Task<> Fetch() = 0;
    /// Returns nothing if the service doesn't set this key.
    virtual std::optional<std::string> Find(const std::string& key) const = 0;
};

/// The player's account on the game's own server.
class IAccounts {
public:
    struct User {
        std::string id, name;
    };
    virtual ~IAccounts() = default;
    virtual std::optional<User> Current() const = 0;
    virtual Task<User> SignIn(std::string token) = 0;
    virtual Task<User> SignInAnonymously() = 0;
    /// Returns a token that proves to the server who the player is. Never log it.
    virtual Task<std::string> FreshToken() = 0;
    /// Signs in with a code from IGameService.
    virtual Task<User> SignInWithCode(std::string code) = 0;
    virtual Task<User> Link(std::string code) = 0;
    virtual Task<> Unlink() = 0;
};

/// The game service of the device's platform, on which the player may have a profile.
class IGameService {
public:
    virtual ~IGameService() = default;
    /// Returns a code for IAccounts that can be used once; nothing if the player has no profile or doesn't want to use
    /// it.
    virtual Task<std::optional<std::string>> Authenticate() = 0;
    virtual Task<std::string> AnotherCode() = 0;
};

/// Receives reports about events in the game. Throws an Error if it rejects a report.
class IAnalytics {
public:
    virtual ~IAnalytics() = default;
    virtual void Start(const std::string& key, const Value::Map& options) = 0;
    /// The user's id is added to all later reports, and so are the properties below.
    virtual void SetUser(const std::string& id) = 0;
    virtual void SetProperties(const Value::Map& properties) = 0;  ///< properties not in the map keep their values
    virtual void Report(const std::string& event, Value::Map parameters) = 0;

    struct Revenue {
        std::string product;
        int quantity = 1;
        double dollars = 0;
        std::string receipt, signature;  ///< secrets of the purchase: never log these
    };
    virtual void ReportRevenue(const Revenue&) = 0;
    virtual void ReportError(const std::string& what) = 0;
};

/// Shows ads that the player watches for a reward, one at a time.
class IAds {
public:
    virtual ~IAds() = default;
    virtual void Initialize(const std::string& key) = 0;
    virtual void Load(const std::string& unit) = 0;
    virtual bool IsReady(const std::string& unit) const = 0;
    virtual void Show(const std::string& unit) = 0;

    Signal<> initialized, loaded, loadFailed, displayFailed, rewarded, hidden;
};

/// Sells products for real money. Results are reported by the signals, but never before `Open` has returned.
class IStore {
public:
    struct Product {
        std::string priceText, currencyCode;  ///< the price as shown to this player; a code such as "EUR"
        double price = 0;
    };
    struct Purchase {
        std::string product, transaction;
        std::string receipt;  ///< proof of the payment; secret, so never log it
    };
    static constexpr const char* userCancelled = "UserCancelled";

    virtual ~IStore() = default;
    /// Connects to the store. After that, the store delivers all purchases again that weren't confirmed.
    virtual void Open(std::vector<std::string> products) = 0;
    virtual std::optional<Product> Find(const std::string& product) const = 0;
    virtual void Buy(const std::string& product) = 0;
    /// Call this when the player has received the product and the player's state is saved.
    virtual void Confirm(const Purchase&) = 0;

    Signal<> opened;
    Signal<const std::string&> openFailed;  ///< raised with the name of the reason
    Signal<const Purchase&> purchased;
    Signal<const std::string&, const std::string&> failed;  ///< raised with the product and the name of the reason
};

/// Messages that the device shows while the game isn't running in the foreground.
class INotifications {
public:
    struct Channel {
        std::string id, name, description;
        int importance = 3;  ///< importance of the messages: 3 is normal, 4 is high
    };
    struct Notification {
        std::string title, text, icon;
        std::int64_t time = 0;  ///< when to show it, in milliseconds like Time::WallClock()
        std::string payload;

        FIELDS(Notification, title, text, icon, time, payload)
    };
    virtual ~INotifications() = default;
    virtual void RegisterChannel(const Channel&) = 0;
    /// Schedules a notification, and returns its id.
    virtual int Schedule(const Notification&, const std::string& channel) = 0;
    /// Cancels all scheduled notifications, and removes those that are visible.
    virtual void CancelAll() = 0;
    /// The payload of the notification that last opened the game; empty if none did.
    virtual std::string OpenedBy() const = 0;
};

/// Messages that the game's server sends to the device.
class IPush {
public:
    virtual ~IPush() = default;
    virtual void Start(const std::string& key) = 0;
    virtual void RequestPermission() = 0;
    virtual void ClearShown() = 0;
    virtual std::string UserId() const = 0;  ///< empty if the device isn't registered with the service
    virtual void Post(const Value::Map& notification) = 0;
};
