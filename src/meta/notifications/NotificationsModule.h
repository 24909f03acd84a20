#pragma once

#include <set>

#include "core/time/TimeUtils.h"
#include "meta/notifications/NotificationService.h"

class ApplicationLifecycle;
struct PlayerState;
enum class ShopCategory;

/// What the game tells a player who has put it aside, and what it does when he comes back by one of these messages.
class NotificationsModule {
public:
    /// What it needs of the modules and screens above it. One that isn't given answers no.
    struct Meta {
        std::function<bool()> isShopOpened = {};
        std::function<bool()> hasFreeShopItem = {};  ///< he can take it now
        std::function<bool()> hasDailyRewards = {};
        std::function<bool(ShopCategory)> openShop = {};  ///< false outside of the menu
    };
    NotificationsModule(NotificationService&, ApplicationLifecycle&, const PlayerState&, Meta);

    NotificationService::Notifications GetNotifications();
    std::optional<NotificationPayload> LastNotificationPayload() const;
    void RequestNotificationsPermission() { service.RequirePermission(); }
    bool IsShopOpened() const { return meta.isShopOpened && meta.isShopOpened(); }

    /// Until there is so much energy. How far the next point has come doesn't count.
    static std::chrono::milliseconds EnergyWillBeSpan(float currentEnergy, int targetEnergy);
    static DateTime EnergyWillBeAtValueByTime(float currentEnergy, int targetEnergy);

    // The term of a reminder after so many hours away, by chance. So far all three draw on the same six.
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
