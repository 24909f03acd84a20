/*
 * Creates the ads, analytics, store and notification services together on first use, and hands out
 * references to them. They live in one struct for each engine, so they share a lifetime, and some
 * are built from others. With a desktop bus, reminders pass from one run to the next: this run
 * clears the old ones at its start and leaves its own at its end.
 */
#include "online/kits/AdsStats.h"

#include "app/Reminders.h"
#include "core/StartOptions.h"
#include "engine/EngineLocal.h"
#include "engine/services/AnalyticsFile.h"
#include "engine/services/DesktopNotifications.h"
#include "engine/world/Scenes.h"
#include "meta/ads/ApplovinAdService.h"
#include "meta/ads/TestAds.h"
#include "meta/notifications/NotificationService.h"
#include "meta/shop/store/IAPService.h"
#include "meta/shop/store/TestStore.h"
#include "online/analytics/PerformanceAnalytics.h"
#include "online/analytics/StatService.h"
#include "online/kits/ServicesSettings.h"

static ApplovinAdService* GetIAdService() {
    auto settings = ServicesSettings::Load();
    auto& context = Object::Make("ApplovinContext");
    // The service must survive changes of scene, since it is used for the whole run.
    Engine::Scenes().Keep(context);
    auto& service = context.Add<ApplovinAdService>();
    service.Init(std::make_shared<TestAds>(), settings->ApplovinKey, settings->rewardedAdUnitId);
    return &service;
}

/// The address of the desktop's message bus. It is empty when the game has no window, as in tests: then no notification
/// may appear on the desktop.
static std::string DesktopBus() {
    const char* address = std::getenv("DBUS_SESSION_BUS_ADDRESS");
    return address && StartOptions::Current().engine.window ? address : "";
}

/// Cancels the reminders that the last run has left to the desktop's session, since this run shows its own. Returns
/// `bus`.
static std::string TakeOverReminders(std::string bus) {
    if (!bus.empty()) Reminders::Clear();
    return bus;
}

// The order of the fields matters, as C++ builds them from top to bottom: `stat` needs `fps` and
// the four files, and `notifications` needs `desktop`.
struct AdsStats::Services {
    Ref<ApplovinAdService> ad = GetIAdService();
    AnalyticsFile hosted{"hosted"}, product{"product"}, attribution{"attribution"}, crashes{"crashes"};
    RuntimeFpsProvider fps;
    StatService stat{fps, {hosted, product, attribution, crashes}};
    IAPService store{std::make_shared<TestStore>(TestStore::PricesOfBalance)};
    // The old reminders are cleared while the arguments are evaluated, thus before the new
    // notifier exists.
    DesktopNotifications desktop{TakeOverReminders(DesktopBus()), StartOptions::Current().notification};
    ::NotificationService notifications{desktop};
};

AdsStats::Services& AdsStats::Creator() {
    return EngineLocal<Services>();
}

IStatService& AdsStats::Stat() {
    return Creator().stat;
}
IAdService& AdsStats::Ad() {
    return *Creator().ad;
}
IIAPService* AdsStats::IIAPService() {
    return &Creator().store;
}
NotificationService& AdsStats::NotificationService() {
    return Creator().notifications;
}
void AdsStats::DeliverNotifications() {
    Creator().desktop.Deliver();
}
void AdsStats::LeaveNotifications() {
    // Without a bus, no reminders are left behind, just as none were cleared at the start.
    if (!DesktopBus().empty()) Reminders::Leave(Creator().desktop.Left());
}
IAnalytics& AdsStats::HostedAnalytics() {
    return Creator().hosted;
}
IAnalytics& AdsStats::ProductAnalytics() {
    return Creator().product;
}
