#pragma once

#include <functional>
#include <vector>

#include "core/time/TimeUtils.h"
#include "engine/base/Disposable.h"
#include "meta/notifications/NotificationData.h"

class INotifications;
class IPush;

/// Hands notifications to the device without pestering the player: none at night, one a minute, none right after he
/// left.
class NotificationService {
public:
    using Notifications = std::vector<NotificationData>;

    explicit NotificationService(INotifications& local, IPush* push = nullptr) : local(local), push(push) {}
    /// A second time changes nothing, until the first one's handle is disposed. Before it nothing is scheduled.
    Handle Init(std::function<Notifications()> getActualNotificationsData);

    void InitTransports();  ///< the push server, and the device
    void InitLocal();
    void ReSchedule();
    /// In place of all earlier ones.
    void Schedule(Notifications);
    void CancelNotifications();
    const Notifications& Scheduled() const { return m_scheduledNotifications; }
    void RequirePermission();
    std::string GetLastNotificationPayload() const;  ///< empty: none opened the game

    /// By the push server instead of the device.
    void ScheduleOneSignal(const NotificationData&);
    static void DebugNotification(const NotificationData&);

private:
    bool isInited() const { return m_getActualNotificationsData && *m_getActualNotificationsData; }
    void ScheduleOne(NotificationData&);

    INotifications& local;
    IPush* push;
    Notifications m_scheduledNotifications;
    std::shared_ptr<std::function<Notifications()>> m_getActualNotificationsData;
};
