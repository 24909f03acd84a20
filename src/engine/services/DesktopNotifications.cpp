/*
 * Shows notifications through the desktop's service on D-Bus, and follows them until they are
 * clicked or closed. Schedule just stores them; Deliver must be called repeatedly to show those
 * that are due and to read the desktop's messages. A payload moves from `waiting` to `sent`, under
 * the serial of its call, and then to `shown`, under the id from the desktop's answer. CancelAll
 * needs that id to close a notification, and HandleMessage needs it to match a click.
 */
#include "engine/services/DesktopNotifications.h"

#include <SDL.h>
#include <dbus/dbus.h>
#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/base/IsoTime.h"
#include "engine/base/Time.h"
#include "engine/system/GameInfo.h"

namespace {

constexpr const char* notificationsName = "org.freedesktop.Notifications";

// Owns one reference to a message and gives it back at the end. Sending doesn't take this
// reference, since D-Bus holds its own while the message is queued.
struct Message : std::unique_ptr<DBusMessage, decltype(&dbus_message_unref)> {
    explicit Message(DBusMessage* message) : unique_ptr(message, dbus_message_unref) {}
};

Message CallOf(const char* method) {
    return Message(
        dbus_message_new_method_call(notificationsName, "/org/freedesktop/Notifications", notificationsName, method));
}

/// Replaces a text that isn't valid UTF-8 by an empty one, since D-Bus would end the program.
const char* Sendable(const std::string& text) {
    return dbus_validate_utf8(text.c_str(), nullptr) ? text.c_str() : "";
}

// Appends the last two arguments of Notify: a dictionary of hints with the urgency as its one
// entry, and the timeout. Call it after the other arguments are appended, since their order is
// part of the call. Containers must be closed from the inside out.
void AddUrgencyAndTimeout(DBusMessage* call, unsigned char urgency) {
    const char* key = "urgency";
    dbus_int32_t asTheDesktopLikes = -1;
    DBusMessageIter arguments, hints, hint, value;
    dbus_message_iter_init_append(call, &arguments);
    dbus_message_iter_open_container(&arguments, DBUS_TYPE_ARRAY, "{sv}", &hints);
    dbus_message_iter_open_container(&hints, DBUS_TYPE_DICT_ENTRY, nullptr, &hint);
    dbus_message_iter_append_basic(&hint, DBUS_TYPE_STRING, &key);
    dbus_message_iter_open_container(&hint, DBUS_TYPE_VARIANT, "y", &value);
    dbus_message_iter_append_basic(&value, DBUS_TYPE_BYTE, &urgency);
    dbus_message_iter_close_container(&hint, &value);
    dbus_message_iter_close_container(&hints, &hint);
    dbus_message_iter_close_container(&arguments, &hints);
    dbus_message_iter_append_basic(&arguments, DBUS_TYPE_INT32, &asTheDesktopLikes);
}

}  // namespace

DesktopNotifications::DesktopNotifications(std::string busAddress, std::string openedBy)
    : busAddress(std::move(busAddress)), openedBy(std::move(openedBy)) {}

DesktopNotifications::~DesktopNotifications() {
    if (!bus) return;
    // A private connection must be closed before its last reference is dropped.
    dbus_connection_close(bus);
    dbus_connection_unref(bus);
}

int DesktopNotifications::Schedule(const Notification& notification, const std::string& channel) {
    Log::Info(fmt::format("Notification at {}: {}", WriteIsoTime(notification.time), notification.title));
    // A channel that wasn't registered gets importance 0 here, so its notifications are quiet; 3
    // and above are not.
    waiting.push_back({notification, importance[channel] < 3});
    return ++lastId;
}

// May block for about 0.2 seconds, 20 tries of 10 milliseconds, while answers are outstanding.
void DesktopNotifications::CancelAll() {
    waiting.clear();
    if (!bus) return;
    Listen();  // a click on a notification may have opened the window: handle it before forgetting `shown`
    // Only the desktop's answer tells the id by which a notification can be closed.
    for (int tries = 0; !sent.empty() && tries < 20; ++tries) Listen(10);
    for (auto& [id, payload] : std::exchange(shown, {})) {
        auto call = CallOf("CloseNotification");
        dbus_message_append_args(call.get(), DBUS_TYPE_UINT32, &id, DBUS_TYPE_INVALID);
        dbus_connection_send(bus, call.get(), nullptr);
    }
    // Sending has just queued the calls; this writes them out without waiting.
    dbus_connection_read_write(bus, 0);
}

void DesktopNotifications::Deliver(int patience) {
    // The time is read once for both steps below. Otherwise a notification that became due between
    // them would be removed without being shown.
    auto isDue = [now = Engine::Time().WallClock()](auto& one) { return one.time <= now; };
    for (auto& one : waiting)
        if (isDue(one) && Connect()) Show(one);
    std::erase_if(waiting, isDue);
    if (bus) Listen(patience);
}

/// Connects to D-Bus when the first notification is due. If that fails, it isn't tried again.
bool DesktopNotifications::Connect() {
    // Takes the address away, so later calls find it empty and return the outcome of the first
    // attempt.
    auto address = std::exchange(busAddress, {});
    if (address.empty()) return bus;
    DBusError error = DBUS_ERROR_INIT;
    bus = dbus_connection_open_private(address.c_str(), &error);
    if (bus && dbus_bus_register(bus, &error))
        dbus_bus_add_match(bus, fmt::format("type='signal',interface='{}'", notificationsName).c_str(), nullptr);
    else
        Log::Warning(fmt::format("The desktop shows no notifications: {}", error.message));
    dbus_error_free(&error);
    return bus;
}

void DesktopNotifications::Show(const Waiting& one) {
    const char *game = Sendable(Engine::Game().name), *icon = Sendable(one.icon), *title = Sendable(one.title),
               *text = Sendable(one.text);
    // Actions are pairs of a key and a label, and the 2 below counts strings, not pairs. The key
    // "default" stands for a click on the notification itself.
    const char *click[] = {"default", game}, **actions = click;
    dbus_uint32_t replaces = 0, serial = 0;
    auto call = CallOf("Notify");
    dbus_message_append_args(call.get(), DBUS_TYPE_STRING, &game, DBUS_TYPE_UINT32, &replaces, DBUS_TYPE_STRING, &icon,
                             DBUS_TYPE_STRING, &title, DBUS_TYPE_STRING, &text, DBUS_TYPE_ARRAY, DBUS_TYPE_STRING,
                             &actions, 2, DBUS_TYPE_INVALID);
    AddUrgencyAndTimeout(call.get(), one.isQuiet ? 0 : 1);  // urgency 0 is low and 1 normal; 2 is only for emergencies
    // The send fills in the serial, which the desktop's answer repeats.
    if (dbus_connection_send(bus, call.get(), &serial)) sent[serial] = one.payload;
}

void DesktopNotifications::Listen(int patience) {
    // The result is checked after the loop, so that messages which arrived before the connection
    // ended are still handled.
    const bool isConnected = dbus_connection_read_write(bus, patience);
    while (Message message{dbus_connection_pop_message(bus)}) HandleMessage(message.get());
    if (isConnected) return;
    sent.clear();  // the bus has ended, for example at a logout: no answer will come, and reading no longer waits
    shown.clear();
}

void DesktopNotifications::HandleMessage(DBusMessage* message) {
    const char* sender = dbus_message_get_sender(message);
    dbus_uint32_t id = 0;
    bool hasId = sender && dbus_message_get_args(message, nullptr, DBUS_TYPE_UINT32, &id, DBUS_TYPE_INVALID);
    // Signals answer no call: their reply serial is 0, which is never a key in `sent`, so they go
    // on to the second branch. An answer without an id is an error, and its payload is dropped.
    if (auto answered = sent.extract(dbus_message_get_reply_serial(message))) {
        if (!hasId) return Log::Warning("The desktop didn't show a notification");
        service = sender;
        shown[id] = answered.mapped();
    } else if (hasId && sender == service && shown.contains(id)) {
        if (dbus_message_is_signal(message, notificationsName, "ActionInvoked")) {
            openedBy = shown[id];
            wasClicked = true;
            if (auto* window = SDL_GetWindowFromID(1)) SDL_RaiseWindow(window);
        }
        if (dbus_message_is_signal(message, notificationsName, "NotificationClosed")) shown.erase(id);
    }
}
