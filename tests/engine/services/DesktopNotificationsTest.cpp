#include <dbus/dbus.h>
#include <signal.h>

#include <cstdio>

#include "engine/base/Time.h"
#include "engine/services/DesktopNotifications.h"
#include "support/TestEngine.h"

namespace {

constexpr const char* serviceName = "org.freedesktop.Notifications";

/// A bus of the test's own, on which the test is the desktop.
class DesktopNotificationsTest : public testing::Test {
protected:
    void SetUp() override {
        FILE* output = popen("dbus-daemon --session --fork --print-address=1 --print-pid=1", "r");
        char line[500] = "";
        ASSERT_EQ(std::fscanf(output, "%499s %d", line, &daemon), 2);
        pclose(output);
        notifications.emplace(line, "");
        desktop = dbus_connection_open_private(line, nullptr);
        dbus_bus_register(desktop, nullptr);
        dbus_bus_request_name(desktop, serviceName, 0, nullptr);
    }
    void TearDown() override {
        if (!desktop) return;
        dbus_connection_close(desktop);
        dbus_connection_unref(desktop);
        kill(daemon, SIGTERM);
    }

    /// Waits, without a frame, until the desktop is called so; gives the call's signature and its texts.
    std::string Await(const char* method) {
        for (int tries = 0; tries < 2000; ++tries) {
            notifications->Deliver();
            dbus_connection_read_write(desktop, 10);
            while (auto* call = dbus_connection_pop_message(desktop)) {
                std::string said = dbus_message_is_method_call(call, serviceName, method) ? Answer(call) : "";
                dbus_message_unref(call);
                if (!said.empty()) return said;
            }
        }
        return "nobody called";
    }
    std::string Answer(DBusMessage* call) {
        auto* answer = dbus_message_new_method_return(call);
        dbus_message_append_args(answer, DBUS_TYPE_UINT32, &id, DBUS_TYPE_INVALID);
        Send(answer);
        std::string said = dbus_message_get_signature(call);
        DBusMessageIter argument;
        for (bool more = dbus_message_iter_init(call, &argument); more; more = dbus_message_iter_next(&argument)) {
            if (dbus_message_iter_get_arg_type(&argument) != DBUS_TYPE_STRING) continue;
            const char* text = nullptr;
            dbus_message_iter_get_basic(&argument, &text);
            said += std::string(" ") + text;
        }
        return said;
    }
    void Click() {
        const char* action = "default";
        auto* signal = dbus_message_new_signal("/org/freedesktop/Notifications", serviceName, "ActionInvoked");
        dbus_message_append_args(signal, DBUS_TYPE_UINT32, &id, DBUS_TYPE_STRING, &action, DBUS_TYPE_INVALID);
        Send(signal);
    }
    void Send(DBusMessage* message) {
        dbus_connection_send(desktop, message, nullptr);
        dbus_connection_flush(desktop);
        dbus_message_unref(message);
    }

    TestEngine engine;
    int daemon = 0;
    std::optional<DesktopNotifications> notifications;
    DBusConnection* desktop = nullptr;
    dbus_uint32_t id = 42;
};

}  // namespace

TEST_F(DesktopNotificationsTest, TheOneThatIsDueIsShownAndAClickHandsItsPayloadBack) {
    Engine::Time().SetWallClock(1'000'000);
    notifications->Schedule({"Later", "text", "icon", 9'000'000, "later"}, "");
    notifications->Schedule({"Gift", "Für dich", "icon", 1'000'100, "payload"}, "");
    Engine::Time().SetWallClock(1'000'100);
    EXPECT_EQ(Await("Notify"), "susssasa{sv}i Game icon Gift Für dich");
    Click();
    for (int tries = 0; tries < 2000 && notifications->OpenedBy().empty(); ++tries) {
        dbus_connection_read_write(desktop, 10);
        notifications->Deliver();
    }
    EXPECT_EQ(notifications->OpenedBy(), "payload");
    notifications->CancelAll();
    EXPECT_EQ(Await("CloseNotification"), "u");
}
