#pragma once

#include <functional>
#include <vector>

#include "core/time/TimeUtils.h"
#include "engine/base/Disposable.h"
#include "meta/notifications/NotificationData.h"

class INotifications;
class IPush;

/// Schedules notifications on the device, with limits: none at night, one a minute, none right after the player has
/// left.
class NotificationService {
public:
    using Notifications = std::vector<NotificationData>;

    explicit NotificationService(INotifications& local, IPush* push = nullptr) : local(local), push(push) {}
    /// Without this call nothing is scheduled. Until the returned handle is disposed, further calls have no effect.
    Handle Init(std::function<Notifications()> getActualNotificationsData);

    void InitTransports();  ///< initialises the push service and the device
    void InitLocal();
    void ReSchedule();
    /// Replaces all earlier notifications.
    void Schedule(Notifications);
    void CancelNotifications();
    const Notifications& Scheduled() const { return m_scheduledNotifications; }
    void RequirePermission();
    std::string GetLastNotificationPayload() const;  ///< empty when no notification has opened the game

    /// Sends it through the push service instead of the device.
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
