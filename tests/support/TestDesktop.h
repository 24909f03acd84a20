/*
 * Starts a dbus-daemon for the test, claims the name of the notification service on it and answers
 * calls in its place. There is no thread of its own: Await() runs the code under test and the bus
 * in turn. Answer() and Click() use the same notification id, so that a click belongs to the
 * notification that was answered before.
 */
#pragma once

#include <dbus/dbus.h>
#include <signal.h>

#include <cstdio>
#include <functional>
#include <string>

#include "engine/base/Error.h"

/// A D-Bus session bus. The test itself acts as the notification service of the desktop.
class TestDesktop {
public:
    TestDesktop() {
        FILE* output = popen("dbus-daemon --session --fork --print-address=1 --print-pid=1", "r");
        char line[500] = "";
        // The daemon prints its address and then its process id, which the destructor needs to end
        // it. The width of 499 leaves room for the closing zero in `line`.
        int read = std::fscanf(output, "%499s %d", line, &daemon);
        pclose(output);
        if (read != 2) throw Error("there is no dbus-daemon");
        address = line;
        // A private connection must be closed by its owner before the last reference is given up,
        // as the destructor does.
        desktop = dbus_connection_open_private(line, nullptr);
        dbus_bus_register(desktop, nullptr);
        dbus_bus_request_name(desktop, serviceName, 0, nullptr);
    }
    ~TestDesktop() {
        dbus_connection_close(desktop);
        dbus_connection_unref(desktop);
        kill(daemon, SIGTERM);
    }

    /// Calls `meanwhile` again and again until somebody calls this method of the desktop. Returns the
    /// signature and the texts of that call.
    std::string Await(const char* method, const std::function<void()>& meanwhile) {
        for (int tries = 0; tries < 2000; ++tries) {
            meanwhile();
            // Waits for up to 10 ms, so all 2000 tries together wait for about 20 seconds at most,
            // besides the time that `meanwhile` takes.
            dbus_connection_read_write(desktop, 10);
            while (auto* call = dbus_connection_pop_message(desktop)) {
                // Other messages are dropped without an answer. A call without arguments is
                // answered, but its description is empty, so the waiting goes on.
                std::string said = dbus_message_is_method_call(call, serviceName, method) ? Answer(call) : "";
                dbus_message_unref(call);
                if (!said.empty()) return said;
            }
        }
        return "nobody called";
    }
    void Click() {
        const char* action = "default";
        auto* signal = dbus_message_new_signal("/org/freedesktop/Notifications", serviceName, "ActionInvoked");
        dbus_message_append_args(signal, DBUS_TYPE_UINT32, &id, DBUS_TYPE_STRING, &action, DBUS_TYPE_INVALID);
        Send(signal);
    }

    std::string address;

private:
    static constexpr const char* serviceName = "org.freedesktop.Notifications";

    std::string Answer(DBusMessage* call) {
        auto* answer = dbus_message_new_method_return(call);
        dbus_message_append_args(answer, DBUS_TYPE_UINT32, &id, DBUS_TYPE_INVALID);
        Send(answer);
        // A call with the signature "su" and the text "hi" is described as "su hi". Numbers and
        // containers appear only in the signature.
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
    void Send(DBusMessage* message) {
        dbus_connection_send(desktop, message, nullptr);
        dbus_connection_flush(desktop);
        // The connection holds its own reference while it needs the message. The caller's
        // reference ends here, so a message must not be used after Send().
        dbus_message_unref(message);
    }

    int daemon = 0;
    DBusConnection* desktop = nullptr;
    dbus_uint32_t id = 42;
};
