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

// What the game asks of services outside of it. None of them is needed to play: where one isn't configured or doesn't
// answer, its tasks fail with an Error in words, and the game goes on.

/// A tree of JSON on a server. Paths lead through names: "users/7/level".
class IJsonDatabase {
public:
    struct Node {
        std::string json;     ///< everything at and below the path; empty when there is nothing
        std::string version;  ///< what the server calls this content
    };
    virtual ~IJsonDatabase() = default;
    virtual Task<Node> Read(std::string path) = 0;
    /// Replaces these children of a node in one step, all or none; null removes one. With a version, only while the
    /// node still has that content: false says that somebody has changed it since, and then nothing is written.
    virtual Task<bool> Update(std::string path, Value::Map children, std::string version = "") = 0;
};

/// Values that its makers can change while the game is out.
class IRemoteFlags {
public:
    virtual ~IRemoteFlags() = default;
    virtual Task<> Fetch() = 0;
    /// Nothing when the service doesn't set it.
    virtual std::optional<std::string> Find(const std::string& key) const = 0;
};

/// Who the player is to our server.
class IAccounts {
public:
    struct User {
        std::string id, name;
    };
    virtual ~IAccounts() = default;
    virtual std::optional<User> Current() const = 0;
    virtual Task<User> SignIn(std::string token) = 0;
    virtual Task<User> SignInAnonymously() = 0;
    /// Proves to our server who asks. Never log it.
    virtual Task<std::string> FreshToken() = 0;
    /// With the code of the device's own game service, see IGameService.
    virtual Task<User> SignInWithCode(std::string code) = 0;
    virtual Task<User> Link(std::string code) = 0;
    virtual Task<> Unlink() = 0;
};

/// The player's profile on this kind of device.
class IGameService {
public:
    virtual ~IGameService() = default;
    /// A code for IAccounts, good for one use; nothing when the player has no profile or doesn't want to use it.
    virtual Task<std::optional<std::string>> Authenticate() = 0;
    virtual Task<std::string> AnotherCode() = 0;
};

/// Hears what happens in the game. Whatever it refuses is thrown.
class IAnalytics {
public:
    virtual ~IAnalytics() = default;
    virtual void Start(const std::string& key, const Value::Map& options) = 0;
    /// These two hold for every report from now on.
    virtual void SetUser(const std::string& id) = 0;
    virtual void SetProperties(const Value::Map& properties) = 0;  ///< the others stay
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

/// Shows ads that the player is paid for, one at a time.
class IAds {
public:
    virtual ~IAds() = default;
    virtual void Initialize(const std::string& key) = 0;
    virtual void Load(const std::string& unit) = 0;
    virtual bool IsReady(const std::string& unit) const = 0;
    virtual void Show(const std::string& unit) = 0;

    Signal<> initialized, loaded, loadFailed, displayFailed, rewarded, hidden;
};

/// Sells for money. It answers by its signals, and never inside `Open`.
class IStore {
public:
    struct Product {
        std::string priceText, currencyCode;  ///< as the store writes it for this player; "EUR"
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
    /// Once the player has what he paid for, for good.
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
        std::int64_t time = 0;  ///< on the wall clock
        std::string payload;

        FIELDS(Notification, title, text, icon, time, payload)
    };
    virtual ~INotifications() = default;
    virtual void RegisterChannel(const Channel&) = 0;
    /// Gives its id.
    virtual int Schedule(const Notification&, const std::string& channel) = 0;
    /// Also takes back those that are shown.
    virtual void CancelAll() = 0;
    /// The payload of the one that opened the game last; empty when none did.
    virtual std::string OpenedBy() const = 0;
};

/// Messages that a server sends to the device.
class IPush {
public:
    virtual ~IPush() = default;
    virtual void Start(const std::string& key) = 0;
    virtual void RequestPermission() = 0;
    virtual void ClearShown() = 0;
    virtual std::string UserId() const = 0;  ///< empty: it doesn't know the device
    virtual void Post(const Value::Map& notification) = 0;
};
