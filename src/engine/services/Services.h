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

// Interfaces to services outside of the game. None of them is needed to play: when one isn't configured or doesn't
// answer, its tasks fail with a readable Error, and the game goes on.

/// A tree of JSON on a server. Paths lead through names: "users/7/level".
class IJsonDatabase {
public:
    struct Node {
        std::string json;     ///< everything at and below the path; empty when there is nothing
        std::string version;  ///< the server's tag for exactly this content
    };
    virtual ~IJsonDatabase() = default;
    virtual Task<Node> Read(std::string path) = 0;
    /// Replaces these children of a node in one step, all or none; null removes one. With a version, nothing is written
    /// unless the node still has that content: false says that somebody has changed it since.
    virtual Task<bool> Update(std::string path, Value::Map children, std::string version = "") = 0;
};

/// Settings that the game's developers can change after its release.
class IRemoteFlags {
public:
    virtual ~IRemoteFlags() = default;
    virtual Task<> Fetch() = 0;
    /// Nothing when the service doesn't set this key.
    virtual std::optional<std::string> Find(const std::string& key) const = 0;
};

/// The player's account on our server.
class IAccounts {
public:
    struct User {
        std::string id, name;
    };
    virtual ~IAccounts() = default;
    virtual std::optional<User> Current() const = 0;
    virtual Task<User> SignIn(std::string token) = 0;
    virtual Task<User> SignInAnonymously() = 0;
    /// Proves to our server who the player is. Never log it.
    virtual Task<std::string> FreshToken() = 0;
    /// Signs in with a code of the device's own game service, see IGameService.
    virtual Task<User> SignInWithCode(std::string code) = 0;
    virtual Task<User> Link(std::string code) = 0;
    virtual Task<> Unlink() = 0;
};

/// The game service of this kind of device, on which the player may have a profile.
class IGameService {
public:
    virtual ~IGameService() = default;
    /// A code for IAccounts, good for one use; nothing when the player has no profile or doesn't want to use it.
    virtual Task<std::optional<std::string>> Authenticate() = 0;
    virtual Task<std::string> AnotherCode() = 0;
};

/// Receives reports of what happens in the game. Throws an Error for a report that it refuses.
class IAnalytics {
public:
    virtual ~IAnalytics() = default;
    virtual void Start(const std::string& key, const Value::Map& options) = 0;
    /// The user's id and these properties are added to every report from now on.
    virtual void SetUser(const std::string& id) = 0;
    virtual void SetProperties(const Value::Map& properties) = 0;  ///< properties that aren't named keep their values
    virtual void Report(const std::string& event, Value::Map parameters) = 0;

    struct Revenue {
        std::string product;
        int quantity = 1;
        double dollars = 0;
        std::string receipt, signature;  ///< never log them
    };
    virtual void ReportRevenue(const Revenue&) = 0;
    virtual void ReportError(const std::string& what) = 0;
};

/// Shows ads for which the player is rewarded, one at a time.
class IAds {
public:
    virtual ~IAds() = default;
    virtual void Initialize(const std::string& key) = 0;
    virtual void Load(const std::string& unit) = 0;
    virtual bool IsReady(const std::string& unit) const = 0;
    virtual void Show(const std::string& unit) = 0;

    Signal<> initialized, loaded, loadFailed, displayFailed, rewarded, hidden;
};

/// Sells products for real money. It answers by its signals, but never inside `Open`.
class IStore {
public:
    struct Product {
        std::string priceText, currencyCode;  ///< as the store writes it for this player; "EUR" or the like
        double price = 0;
    };
    struct Purchase {
        std::string product, transaction;
        std::string receipt;  ///< never log it
    };
    static constexpr const char* userCancelled = "UserCancelled";

    virtual ~IStore() = default;
    /// Once it is open, it delivers again every purchase that was never confirmed.
    virtual void Open(std::vector<std::string> products) = 0;
    virtual std::optional<Product> Find(const std::string& product) const = 0;
    virtual void Buy(const std::string& product) = 0;
    /// To be called once the player has received the goods and the player's state is saved.
    virtual void Confirm(const Purchase&) = 0;

    Signal<> opened;
    Signal<const std::string&> openFailed;  ///< the reason's name
    Signal<const Purchase&> purchased;
    Signal<const std::string&, const std::string&> failed;  ///< the product, and the reason's name
};

/// Messages that the device shows while the player is away from the game.
class INotifications {
public:
    struct Channel {
        std::string id, name, description;
        int importance = 3;  ///< 4 is high
    };
    struct Notification {
        std::string title, text, icon;
        std::int64_t time = 0;  ///< in milliseconds, as Time::WallClock gives it
        std::string payload;

        FIELDS(Notification, title, text, icon, time, payload)
    };
    virtual ~INotifications() = default;
    virtual void RegisterChannel(const Channel&) = 0;
    /// Returns the notification's id.
    virtual int Schedule(const Notification&, const std::string& channel) = 0;
    /// Cancels what is scheduled, and removes what is shown.
    virtual void CancelAll() = 0;
    /// The payload of the notification that opened the game last; empty when none did.
    virtual std::string OpenedBy() const = 0;
};

/// Messages that a server sends to the device.
class IPush {
public:
    virtual ~IPush() = default;
    virtual void Start(const std::string& key) = 0;
    virtual void RequestPermission() = 0;
    virtual void ClearShown() = 0;
    virtual std::string UserId() const = 0;  ///< empty: the service doesn't know the device
    virtual void Post(const Value::Map& notification) = 0;
};
