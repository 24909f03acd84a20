#pragma once

#include <functional>
#include <vector>

#include "core/time/TimeUtils.h"
#include "engine/base/Disposable.h"
#include "meta/notifications/NotificationData.h"

class INotifications;
class IPush;

/// Schedules notifications on the device. None is shown at night or right after the player has left the
/// game, and at most one per minute.
class NotificationService {
public:
    using Notifications = std::vector<NotificationData>;

    explicit NotificationService(INotifications& local, IPush* push = nullptr) : local(local), push(push) {}
    /// Must be called before anything is scheduled. While the returned handle isn't
    /// disposed, further calls have no effect.
    Handle Init(std::function<Notifications()> getActualNotificationsData);

    void InitTransports();  ///< starts the push service, and registers the channel of the device's notifications
    void InitLocal();
    void ReSchedule();
    /// Schedules these notifications, and cancels all earlier ones.
    void Schedule(Notifications);
    void CancelNotifications();
    const Notifications& Scheduled() const { return m_scheduledNotifications; }
    void RequirePermission();
    std::string GetLastNotificationPayload() const;  ///< empty if the game wasn't opened by a notification

    /// Sends the notification through the push service, not through the device.
    void ScheduleOneSignal(const NotificationData&);
    static DateTime GetSendAfter(double deliveryTime) { return TimeUtils::GetTimeFromStamp(deliveryTime); }  ///< in UTC
    static void DebugNotification(const NotificationData&);
    // These do nothing. The last two are for devices on which this game doesn't run.
    static void DebugNotifications(const Notifications&, const std::string& /*label*/) {}
    static void ClearIosLocal() {}
    static void ScheduleOneIos(const NotificationData&) {}

private:
    bool isInited() const { return m_getActualNotificationsData && *m_getActualNotificationsData; }
    void ScheduleOne(NotificationData&);

    INotifications& local;
    IPush* push;
    Notifications m_scheduledNotifications;
    std::shared_ptr<std::function<Notifications()>> m_getActualNotificationsData;
};
