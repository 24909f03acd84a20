#pragma once

#include <set>

#include "core/time/TimeUtils.h"
#include "meta/notifications/NotificationService.h"

class ApplicationLifecycle;
struct PlayerState;
enum class ShopCategory;

/// Creates notifications when the player leaves the game. If one of them opens the game, performs its action.
class NotificationsModule {
public:
    /// Functions of other modules and of screens. If one isn't set, it counts as returning false.
    struct Meta {
        std::function<bool()> isShopOpened = {};
        std::function<bool()> hasFreeShopItem = {};  ///< whether a free item can be taken now
        std::function<bool()> hasDailyRewards = {};
        std::function<bool(ShopCategory)> openShop = {};  ///< returns false outside the menu
    };
    NotificationsModule(NotificationService&, ApplicationLifecycle&, const PlayerState&, Meta);

    NotificationService::Notifications GetNotifications();
    std::optional<NotificationPayload> LastNotificationPayload() const;
    void RequestNotificationsPermission() { service.RequirePermission(); }
    bool IsShopOpened() const { return meta.isShopOpened && meta.isShopOpened(); }

    /// The time until `targetEnergy` is reached. The part of the current period that has already passed is ignored.
    static std::chrono::milliseconds EnergyWillBeSpan(float currentEnergy, int targetEnergy);
    static DateTime EnergyWillBeAtValueByTime(float currentEnergy, int targetEnergy);

    // Each returns a random term for a reminder after that many hours. All three choose among the same six terms.
    static std::string Get24Random();
    static std::string Get72Random();
    static std::string Get120Random();

private:
    void Add(const std::string& term, DateTime, int priority, std::optional<NotificationPayload> = {});
    void AddEnergyNotifications();
    void AddTreasuresNotifications();
    void AddDailyRewardNotifications();
    void AddDungeonChestNotifications();
    void AddInactiveNotifications();

    void OnPause(bool paused);
    void CheckLastNotificationPayloadOnMain();
    void CheckLastNotificationPayloadOnFocus();
    void ExecuteNotificationPayload(const NotificationPayload&);

    NotificationService& service;
    const PlayerState& m_playerState;
    Meta meta;
    NotificationService::Notifications m_notificationsList;
    bool m_onMainNotificationChecked = false;
    std::set<int> m_usedNotifications;
    std::optional<NotificationPayload> waitingForMenu;
    Disposables disposables;
};
