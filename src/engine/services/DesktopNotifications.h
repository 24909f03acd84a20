#pragma once

#include <map>

#include "engine/services/Services.h"

struct DBusConnection;
struct DBusMessage;

/// The desktop's own notifications. They come while the game runs in the background; what is left when it closes goes
/// to the desktop's session. Each one that is scheduled is a line in the log too, which is all that a desktop without
/// the service gets.
class DesktopNotifications : public INotifications {
public:
    /// The address of the session's bus may be empty.
    DesktopNotifications(std::string busAddress, std::string openedBy);
    ~DesktopNotifications() override;

    void RegisterChannel(const Channel& channel) override { importance[channel.id] = channel.importance; }
    int Schedule(const Notification&, const std::string& channel) override;
    void CancelAll() override;
    std::string OpenedBy() const override { return openedBy; }
    /// Shows what is due and hears of clicks. It is no routine, since a game in the background has no frames. Waits so
    /// many milliseconds for the desktop to say something.
    void Deliver(int patience = 0);

    /// Those that have not been shown yet.
    std::vector<Notification> Left() const { return {waiting.begin(), waiting.end()}; }
    /// One is due later, or on the screen.
    bool IsBusy() const { return !waiting.empty() || !sent.empty() || !shown.empty(); }
    bool WasClicked() const { return wasClicked; }

private:
    struct Waiting : Notification {
        bool isQuiet;
    };
    bool Connect();
    void Show(const Waiting&);
    void Listen(int patience = 0);
    void Hear(DBusMessage*);

    std::string busAddress, openedBy;
    DBusConnection* bus = nullptr;
    std::map<std::string, int> importance;  // by channel
    std::vector<Waiting> waiting;
    std::map<std::uint32_t, std::string> sent, shown;  // payloads: by our call's number, then by the desktop's
    std::string service;                               // who answered; only his word counts
    int lastId = 0;
    bool wasClicked = false;
};
