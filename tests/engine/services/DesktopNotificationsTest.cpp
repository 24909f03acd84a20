#include "engine/services/DesktopNotifications.h"

#include "engine/base/Time.h"
#include "support/TestDesktop.h"
#include "support/TestEngine.h"

TEST(DesktopNotifications, TheOneThatIsDueIsShownAndAClickHandsItsPayloadBack) {
    TestEngine engine;
    TestDesktop desktop;
    DesktopNotifications notifications(desktop.address, "");
    auto deliver = [&] { notifications.Deliver(); };
    Engine::Time().SetWallClock(1'000'000);
    notifications.Schedule({"Later", "text", "icon", 9'000'000, "later"}, "");
    notifications.Schedule({"Gift", "Für dich", "icon", 1'000'100, "payload"}, "");
    Engine::Time().SetWallClock(1'000'100);
    EXPECT_EQ(desktop.Await("Notify", deliver), "susssasa{sv}i Game icon Gift Für dich");
    desktop.Click();
    for (int tries = 0; tries < 200 && notifications.OpenedBy().empty(); ++tries) notifications.Deliver(100);
    EXPECT_EQ(notifications.OpenedBy(), "payload");
    notifications.CancelAll();
    EXPECT_EQ(desktop.Await("CloseNotification", deliver), "u");
}

TEST(DesktopNotifications, NothingIsExpectedFromADesktopThatHasEnded) {
    TestEngine engine;
    auto desktop = std::make_unique<TestDesktop>();
    DesktopNotifications notifications(desktop->address, "");
    notifications.Schedule({"Gift", "text", "icon", 0, "payload"}, "");
    desktop->Await("Notify", [&] { notifications.Deliver(); });
    EXPECT_TRUE(notifications.IsBusy());
    desktop.reset();
    for (int tries = 0; tries < 200 && notifications.IsBusy(); ++tries) notifications.Deliver(100);
    EXPECT_FALSE(notifications.IsBusy());
}
