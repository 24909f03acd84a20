#pragma once

#include <map>

#include "engine/services/Services.h"

struct DBusConnection;
struct DBusMessage;

/// The desktop's own notifications. They come while the game runs in the background; a closed game sends none. Each one
/// that is scheduled is a line in the log too, which is all that a desktop without the service gets.
class DesktopNotifications : public INotifications, private RoutineOwner {
public:
    /// The address of the session's bus may be empty.
    DesktopNotifications(std::string busAddress, std::string openedBy);
    ~DesktopNotifications() override;

    void RegisterChannel(const Channel& channel) override { importance[channel.id] = channel.importance; }
    int Schedule(const Notification&, const std::string& channel) override;
    void CancelAll() override;
    std::string OpenedBy() const override { return openedBy; }

private:
    struct Waiting : Notification {
        bool isQuiet;
    };
    Routine Deliver();
    bool Connect();
    void Show(const Waiting&);
    void Listen();
    void Hear(DBusMessage*);

    std::string busAddress, openedBy;
    DBusConnection* bus = nullptr;
    std::map<std::string, int> importance;  // by channel
    std::vector<Waiting> waiting;
    std::map<std::uint32_t, std::string> sent, shown;  // payloads: by our call's number, then by the desktop's
    std::string service;                               // who answered; only his word counts
    RoutineHandle delivery;
    int lastId = 0;
};
