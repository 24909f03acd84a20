#include "meta/notifications/NotificationsModule.h"

#include <fmt/format.h>

#include "core/Runtime.h"
#include "core/device/ApplicationLifecycle.h"
#include "core/events/EventService.h"
#include "engine/Engine.h"
#include "engine/base/Number.h"
#include "engine/base/Random.h"
#include "engine/text/Terms.h"
#include "settings/balance/ShopItemBalanceData.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/records/PlayerState.h"

using namespace std::chrono;

NotificationsModule::NotificationsModule(NotificationService& service, ApplicationLifecycle& lifecycle,
                                         const PlayerState& playerState, Meta meta)
    : service(service), m_playerState(playerState), meta(std::move(meta)) {
    disposables += service.Init([this] { return GetNotifications(); });
    disposables += lifecycle.Subscribe([this](bool paused) { OnPause(paused); });
    disposables +=
        Runtime::EventService().Meta.MainMenuLoaded.Subscribe([this] { CheckLastNotificationPayloadOnMain(); });
}

void NotificationsModule::OnPause(bool paused) {
    if (paused) return service.ReSchedule();
    service.CancelNotifications();
    CheckLastNotificationPayloadOnFocus();
}

// ---- Calculating times

/// Today at this hour, in local time. 24 is the coming midnight, 33 is tomorrow at 9.
static DateTime TodayAt(hours hour) {
    return TimeUtils::LocalToUTC(floor<days>(TimeUtils::UTCToLocal(TimeUtils::NowDateTime())) + hour);
}

static DateTime ComingMidnight() {
    return TimeUtils::GetTimeFromStamp(double(TimeUtils::NextMidnight(double(TimeUtils::Now()))));
}

milliseconds NotificationsModule::EnergyWillBeSpan(float currentEnergy, int targetEnergy) {
    std::int64_t missing = std::max(0, ToInt(float(targetEnergy) - currentEnergy));
    return milliseconds(missing * std::int64_t(Runtime::GameSettings().data.energyRestoreTime));
}

DateTime NotificationsModule::EnergyWillBeAtValueByTime(float currentEnergy, int targetEnergy) {
    return TimeUtils::NowDateTime() + EnergyWillBeSpan(currentEnergy, targetEnergy);
}

/// Returns `count` times, each at `targetHour` in local time. The first comes after the player was away for `inactive`
/// hours, and for each further one this number doubles.
static std::vector<DateTime> GetTimesForPeriod(hours inactive, hours targetHour, int count) {
    std::vector<DateTime> times;
    for (; count > 0; --count, inactive *= 2) {
        auto local = TimeUtils::UTCToLocal(TimeUtils::NowDateTime() + inactive);
        auto hour = floor<hours>(local - floor<days>(local));
        local += targetHour - hour + (hour < targetHour ? 0h : 24h);
        times.push_back(floor<hours>(TimeUtils::LocalToUTC(local)));
    }
    return times;
}

// ---- All notifications and their times

NotificationService::Notifications NotificationsModule::GetNotifications() {
    AddEnergyNotifications();
    AddTreasuresNotifications();
    AddDailyRewardNotifications();
    AddDungeonChestNotifications();
    AddInactiveNotifications();
    return std::exchange(m_notificationsList, {});
}

void NotificationsModule::Add(const std::string& term, DateTime time, int priority,
                              std::optional<NotificationPayload> payload) {
    m_notificationsList.emplace_back(Engine::Terms().Find(term + ".title"), Engine::Terms().Find(term + ".content"),
                                     TimeUtils::GetStampFromTime(time), priority, payload);
}

void NotificationsModule::AddEnergyNotifications() {
    float energy = Runtime::ResourceSettings().energy->Value();
    int full = Runtime::GameSettings().data.energyMax;
    if (energy <= 12) Add("push.energy0", EnergyWillBeAtValueByTime(energy, 24), 6);
    if (energy < 0.8f * float(full)) Add("push.energy1", EnergyWillBeAtValueByTime(energy, full), 1);
}

void NotificationsModule::AddTreasuresNotifications() {
    if (!IsShopOpened() || !meta.hasFreeShopItem || !meta.hasFreeShopItem()) return;
    Add("push.gift1", TodayAt(24h + 9h), 4, NotificationPayload(NotificationAction::OpenShopFree));
    Add("push.gift2", ComingMidnight() - 4h, 4, NotificationPayload(NotificationAction::OpenShopFree));
}

void NotificationsModule::AddDailyRewardNotifications() {
    if (meta.hasDailyRewards && meta.hasDailyRewards()) Add("push.dailyreward", ComingMidnight() + 12h, 4);
}

void NotificationsModule::AddDungeonChestNotifications() {
    if (TimeUtils::TimeIsToday(double(m_playerState.statisticData->lastPlayDungeonTime)))
        Add("push.dungeon0", TodayAt(19h), 5);
}

static std::string AnyRegularReminder() {
    return fmt::format("push.regular{}", Engine::Random().Range(0, 6));
}

std::string NotificationsModule::Get24Random() {
    return AnyRegularReminder();
}
std::string NotificationsModule::Get72Random() {
    return AnyRegularReminder();
}
std::string NotificationsModule::Get120Random() {
    return AnyRegularReminder();
}

void NotificationsModule::AddInactiveNotifications() {
    for (auto time : GetTimesForPeriod(24h, 19h, 1)) Add(Get24Random(), time, 7);
    for (auto time : GetTimesForPeriod(72h, 19h, 5)) Add(Get72Random(), time, 8);
    for (auto time : GetTimesForPeriod(120h, 13h, 5)) Add(Get120Random(), time, 8);
}

// ---- Actions when the player taps a notification

std::optional<NotificationPayload> NotificationsModule::LastNotificationPayload() const {
    return NotificationPayload::Read(service.GetLastNotificationPayload());
}

void NotificationsModule::CheckLastNotificationPayloadOnMain() {
    if (auto payload = std::exchange(waitingForMenu, {})) ExecuteNotificationPayload(*payload);
    if (!std::exchange(m_onMainNotificationChecked, true)) CheckLastNotificationPayloadOnFocus();
}

void NotificationsModule::CheckLastNotificationPayloadOnFocus() {
    auto payload = LastNotificationPayload();
    if (!m_onMainNotificationChecked || !payload || payload->Action == NotificationAction::None) return;
    if (m_usedNotifications.insert(payload->Id).second) ExecuteNotificationPayload(*payload);
}

void NotificationsModule::ExecuteNotificationPayload(const NotificationPayload& payload) {
    if (payload.Action == NotificationAction::OpenShopFree) TimeUtils::SetIgnoreTimeCheck4Push();
    if (!meta.openShop || !meta.openShop(ShopCategory::DailyDeals)) waitingForMenu = payload;
}
