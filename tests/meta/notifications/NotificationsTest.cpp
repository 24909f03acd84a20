/*
 * Tests how notifications are planned, scheduled and answered, with DeviceByHand in the place of
 * the device's notification and push services. The fixture sets the clock to 09:00 in Berlin on 15
 * January 2027 and passes the same fake to NotificationService twice, for local notifications and
 * for pushes. The tests then read what the fake has recorded, or count visits to the shop while
 * they pause, resume and publish that the menu has loaded.
 */
#include "core/device/ApplicationLifecycle.h"
#include "core/events/EventService.h"
#include "engine/base/IsoTime.h"
#include "engine/base/Time.h"
#include "engine/services/Services.h"
#include "engine/system/Device.h"
#include "meta/notifications/NotificationsModule.h"
#include "state/StateGame.h"

using testing::ElementsAre;

namespace {

struct DeviceByHand : INotifications, IPush {
    void RegisterChannel(const Channel&) override {}
    int Schedule(const Notification& one, const std::string&) override {
        // Keeps only month to minute: 2027-01-16T08:00:30 becomes 01-16T08:00, so the tests
        // compare local minutes.
        auto local = WriteIsoTime(Engine::Device().ToLocal(one.time));
        scheduled.push_back(local.substr(5, 11) + " " + one.title);
        return int(scheduled.size());
    }
    void CancelAll() override { scheduled.clear(); }
    std::string OpenedBy() const override { return openedBy; }
    void Start(const std::string&) override {}
    void RequestPermission() override {}
    void ClearShown() override {}
    std::string UserId() const override { return pushId; }
    void Post(const Value::Map& message) override { posted = message; }

    std::vector<std::string> scheduled;
    std::string openedBy, pushId;
    Value posted;
};

class NotificationsTest : public StateGame {
protected:
    NotificationsTest() {
        Engine::Device().SetTimeZone("Europe/Berlin");
        Engine::Time().SetWallClock(At("15T09:00:00"));
    }
    static std::int64_t At(const std::string& time) { return ReadIsoTime("2027-01-" + time + "+01:00"); }
    static NotificationData One(const char* title, const char* time, int priority) {
        return {title, "text", double(At(time)), priority};
    }

    // Members are built in this order: the service needs the device, and the module needs the
    // service and the lifecycle.
    DeviceByHand device;
    NotificationService service{device, &device};
    ApplicationLifecycle& lifecycle = Object::Make("Lifecycle").Add<ApplicationLifecycle>();
    bool inMenu = true, isShopOpened = true;
    int shopVisits = 0;
    NotificationsModule module{service,
                               lifecycle,
                               *state,
                               {[this] { return isShopOpened; }, [] { return true; }, [] { return true; },
                                [this](ShopCategory) {
                                    // A visit counts only in the menu. The returned value tells
                                    // the module whether it worked; after false it tries again
                                    // when the menu loads.
                                    shopVisits += inMenu;
                                    return inMenu;
                                }}};
};

}  // namespace

TEST_F(NotificationsTest, ThoseAtNightWaitForTheMorningAndEachMinuteHasOne) {
    service.Schedule({One("night", "16T03:15:00", 2), One("morning", "16T08:00:30", 3), One("late", "15T23:30:00", 1),
                      One("minor", "15T19:00:10", 8), One("major", "15T19:00:50", 4), One("equal", "15T19:00:20", 4),
                      One("soon", "15T09:00:10", 1), One("", "15T12:00:00", 1)});
    // Night moves from 03:15 to 08:00 and beats morning in that minute, because 2 is the smaller
    // priority number. Of major and equal, both 4, the earlier in the list stays. The one due in
    // 10 seconds and the one without a title are dropped.
    EXPECT_THAT(device.scheduled, ElementsAre("01-16T08:00 night", "01-15T23:30 late", "01-15T19:00 major"));
}

TEST_F(NotificationsTest, TheCatalogueHasEachAtItsTime) {
    balance.settings->data.energyMax = 30;
    balance.settings->data.energyRestoreTime = 300'000;
    Runtime::ResourceSettings().energy->SetValue(10);
    state->statisticData->lastPlayDungeonTime = TimeUtils::Now();
    std::vector<std::string> times;
    for (auto& one : module.GetNotifications())
        times.push_back(WriteIsoTime(Engine::Device().ToLocal(std::int64_t(one.DeliveryTime))).substr(5, 11) + " " +
                        std::to_string(one.Priority) + (one.Payload.empty() ? "" : " tap"));
    // Energy is full after (30 - 10) * 5 minutes = 100 minutes, at 10:40. The 19:00 series comes
    // 1, 3, 6, 12, 24 and 48 days after the 15th, and the 13:00 series after 5, 10, 20, 40 and 80
    // days. The last date is in summer time and still shows 13:00.
    EXPECT_THAT(times, ElementsAre("01-15T10:10 6", "01-15T10:40 1", "01-16T09:00 4 tap", "01-15T20:00 4 tap",
                                   "01-16T12:00 4", "01-15T19:00 5", "01-16T19:00 7", "01-18T19:00 8", "01-21T19:00 8",
                                   "01-27T19:00 8", "02-08T19:00 8", "03-04T19:00 8", "01-20T13:00 8", "01-25T13:00 8",
                                   "02-04T13:00 8", "02-24T13:00 8", "04-05T13:00 8"));
    isShopOpened = false;
    for (auto& one : module.GetNotifications()) EXPECT_EQ(one.Payload, "") << "no gift of a shop that he can't enter";
}

TEST_F(NotificationsTest, ATappedOneActsOnceAndWaitsForTheMenu) {
    auto& menuLoaded = Runtime::EventService().Meta.MainMenuLoaded;
    auto comeBackBy = [&](const char* payload) {
        lifecycle.OnPause(true);
        device.openedBy = payload;
        lifecycle.OnPause(false);
    };
    comeBackBy(R"({"Id":1,"Action":"OpenShopFree"})");
    EXPECT_EQ(shopVisits, 0);
    menuLoaded.Publish();
    EXPECT_TRUE(TimeUtils::isTimeTrustedForGift());
    // An id that was already acted on, the action None and broken JSON leave the count at 1.
    for (auto* payload : {R"({"Id":1,"Action":"OpenShopFree"})", R"({"Id":2,"Action":"None"})", "{"})
        comeBackBy(payload);
    EXPECT_EQ(shopVisits, 1);

    inMenu = false;
    comeBackBy(R"({"Id":3,"Action":"OpenShopAd"})");
    inMenu = true;
    for (int i = 0; i < 2; ++i) menuLoaded.Publish();
    EXPECT_EQ(shopVisits, 2);
}

TEST_F(NotificationsTest, APushNeedsASubscription) {
    service.ScheduleOneSignal(One("Hello", "15T19:00:00", 1));
    EXPECT_THAT(engine.TakeErrors(), ElementsAre("[Pushes] Notification id is empty!"));
    device.pushId = "7";
    service.ScheduleOneSignal(One("Hello", "15T19:00:00", 1));
    // 19:00 at +01:00 is sent as 18:00 in UTC.
    EXPECT_EQ(device.posted["send_after"].AsText(), "Friday, 15 January 2027 18:00:00");
}
