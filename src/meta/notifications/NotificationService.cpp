#include "meta/notifications/NotificationService.h"

#include <fmt/chrono.h>

#include <algorithm>

#include "engine/services/Services.h"
#include "online/kits/ServicesSettings.h"

using namespace std::chrono;

constexpr const char* defaultChannelId = "defaultChannel";
constexpr hours intelligenceMorning = 8h;

Handle NotificationService::Init(std::function<Notifications()> getActualNotificationsData) {
    if (isInited()) return nullptr;
    struct Source : IDisposable {
        std::function<Notifications()> get;
        void Dispose() override { get = {}; }
    };
    auto source = std::make_shared<Source>();
    source->get = std::move(getActualNotificationsData);
    m_getActualNotificationsData = {source, &source->get};
    InitTransports();
    if (push) push->ClearShown();
    return source;
}

void NotificationService::InitTransports() {
    if (push) push->Start(ServicesSettings::Load()->OneSignalKey);
    InitLocal();
}

void NotificationService::InitLocal() {
    local.RegisterChannel({defaultChannelId, defaultChannelId, "Generic notifications", 4});
}

// ---- Postponing and dropping notifications

/// Postpones notifications from the night to the morning.
static void IntelligenceDelivery(NotificationService::Notifications& notifications) {
    for (auto& one : notifications) {
        auto local = TimeUtils::UTCToLocal(TimeUtils::GetTimeFromStamp(one.DeliveryTime));
        DateTime morning = floor<days>(local) + intelligenceMorning;
        if (local < morning) one.DeliveryTime = TimeUtils::GetStampFromTime(TimeUtils::LocalToUTC(morning));
    }
}

/// Keeps only the most important notification of each minute.
static void RemoveSomeTime(NotificationService::Notifications& notifications) {
    auto minuteOf = [](const NotificationData& one) { return std::int64_t(one.DeliveryTime / 60'000); };
    for (auto& one : std::exchange(notifications, {})) {
        auto rival = std::ranges::find(notifications, minuteOf(one), minuteOf);
        if (rival == notifications.end())
            notifications.push_back(one);
        else if (one.Priority < rival->Priority)
            *rival = one;
    }
}

static void FixJustAtClose(NotificationService::Notifications& notifications) {
    std::erase_if(notifications, [now = double(TimeUtils::Now())](auto& one) {
        return one.DeliveryTime - now <= 10'000 || one.Title.empty() || one.Description.empty();
    });
}

void NotificationService::Schedule(Notifications notifications) {
    CancelNotifications();
    IntelligenceDelivery(notifications);
    RemoveSomeTime(notifications);
    FixJustAtClose(notifications);
    m_scheduledNotifications = std::move(notifications);
    for (auto& one : m_scheduledNotifications) ScheduleOne(one);
}

// ---- Scheduling on the device

void NotificationService::ReSchedule() {
    if (isInited()) Schedule((*m_getActualNotificationsData)());
}

void NotificationService::ScheduleOne(NotificationData& one) {
    one.id = local.Schedule({one.Title, one.Description, "icon_0", std::int64_t(one.DeliveryTime), one.Payload},
                            defaultChannelId);
}

void NotificationService::CancelNotifications() {
    if (!isInited()) return;
    if (push) push->ClearShown();
    local.CancelAll();
    m_scheduledNotifications.clear();
}

void NotificationService::RequirePermission() {
    if (isInited() && push) push->RequestPermission();
}

std::string NotificationService::GetLastNotificationPayload() const {
    return local.OpenedBy();
}

static std::tm CalendarOf(DateTime time) {
    return fmt::gmtime(std::time_t(floor<seconds>(time).time_since_epoch().count()));
}

void NotificationService::ScheduleOneSignal(const NotificationData& one) {
    std::string user = push ? push->UserId() : "";
    if (user.empty()) return Log::Error("[Pushes] Notification id is empty!");
    auto sendAfter = fmt::format("{:%A, %d %B %Y %H:%M:%S}", CalendarOf(GetSendAfter(one.DeliveryTime)));
    Log::Info("[Pushes] Try register after " + sendAfter);
    push->Post({{"include_player_ids", Value::List{user}},
                {"contents", Value::Map{{"en", one.Description}}},
                {"headings", Value::Map{{"en", one.Title}}},
                {"send_after", sendAfter}});
}

void NotificationService::DebugNotification(const NotificationData& one) {
    auto local = CalendarOf(TimeUtils::UTCToLocal(TimeUtils::GetTimeFromStamp(one.DeliveryTime)));
    Log::Info(fmt::format("{} \nAT: {:%Y-%m-%d %H:%M:%S}\nPAYLOAD: {}", one.Title, local, one.Payload));
}
