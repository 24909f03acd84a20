#pragma once

#include <map>

#include "engine/services/Services.h"

struct DBusConnection;
struct DBusMessage;

/// Shows notifications through the desktop's own service while the game runs in the background. Those that aren't due
/// when the game ends are left to the desktop's session (see SessionTimers). Each scheduled notification is also
/// logged; on a desktop without such a service, nothing else happens.
class DesktopNotifications : public INotifications {
public:
    /// `busAddress` is the address of the session's D-Bus; may be empty.
    DesktopNotifications(std::string busAddress, std::string openedBy);
    ~DesktopNotifications() override;

    void RegisterChannel(const Channel& channel) override { importance[channel.id] = channel.importance; }
    int Schedule(const Notification&, const std::string& channel) override;
    void CancelAll() override;
    std::string OpenedBy() const override { return openedBy; }
    /// Shows the notifications that are due, and handles clicks on them. Waits at most `patience` milliseconds for a
    /// message from the desktop. This isn't a routine, since no frames run while the game is in the background.
    void Deliver(int patience = 0);

    /// Returns the notifications that weren't shown yet.
    std::vector<Notification> Left() const { return {waiting.begin(), waiting.end()}; }
    /// Whether a notification is still due, or visible on the desktop.
    bool IsBusy() const { return !waiting.empty() || !sent.empty() || !shown.empty(); }
    bool WasClicked() const { return wasClicked; }

private:
    struct Waiting : Notification {
        bool isQuiet;
    };
    bool Connect();
    void Show(const Waiting&);
    void Listen(int patience = 0);
    void HandleMessage(DBusMessage*);

    std::string busAddress, openedBy;
    DBusConnection* bus = nullptr;
    std::map<std::string, int> importance;  // importance of each channel; the key is the channel's id
    std::vector<Waiting> waiting;
    // The notifications' payloads: by the number of the D-Bus call until the desktop answers, then by the desktop's id.
    std::map<std::uint32_t, std::string> sent, shown;
    std::string service;  // the D-Bus sender that answers; signals of others are ignored
    int lastId = 0;
    bool wasClicked = false;
};
