#pragma once

#include <map>

#include "engine/services/Services.h"

struct DBusConnection;
struct DBusMessage;

/// Shows notifications through the desktop's own service while the game runs in the background; what is left when it
/// closes goes to the desktop's session. Each scheduled one is also logged, which is all that happens on a desktop
/// without the service.
class DesktopNotifications : public INotifications {
public:
    /// `busAddress` is that of the session's D-Bus; it may be empty.
    DesktopNotifications(std::string busAddress, std::string openedBy);
    ~DesktopNotifications() override;

    void RegisterChannel(const Channel& channel) override { importance[channel.id] = channel.importance; }
    int Schedule(const Notification&, const std::string& channel) override;
    void CancelAll() override;
    std::string OpenedBy() const override { return openedBy; }
    /// Shows the notifications that are due, and handles clicks on them. It isn't a routine, since a game in the
    /// background has no frames. Waits up to `patience` milliseconds for a message from the desktop.
    void Deliver(int patience = 0);

    /// The notifications that weren't shown yet.
    std::vector<Notification> Left() const { return {waiting.begin(), waiting.end()}; }
    /// Whether a notification is due later, or on the screen.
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
    std::map<std::string, int> importance;  // by channel
    std::vector<Waiting> waiting;
    std::map<std::uint32_t, std::string> sent, shown;  // payloads, by our call's number and by the desktop's id
    std::string service;                               // the sender that answered; signals of others are ignored
    int lastId = 0;
    bool wasClicked = false;
};
