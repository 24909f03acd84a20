#include "app/Reminders.h"

#include <fmt/format.h>

#include <csignal>
#include <filesystem>

#include "engine/Engine.h"
#include "engine/data/Data.h"
#include "engine/data/Document.h"
#include "engine/services/DesktopNotifications.h"
#include "engine/services/SessionTimers.h"
#include "engine/system/Files.h"
#include "engine/system/GameInfo.h"

/// The timers have the player's folder in their name, so that Clear() doesn't stop the reminders of other players.
static SessionTimers Timers() {
    auto player = std::hash<std::string>()(std::filesystem::absolute(Engine::Files().Path("player")).string());
    return SessionTimers(fmt::format("{}-reminder-{:x}", Engine::Game().identifier, player));
}

static SessionTimers::Command ThisGame(const StartOptions& options) {
    SessionTimers::Command command{std::filesystem::read_symlink("/proc/self/exe")};
    command.insert(command.end(), options.arguments.begin(), options.arguments.end());
    return command;
}

void Reminders::Leave(const std::vector<INotifications::Notification>& notifications) {
    std::vector<SessionTimers::Timer> timers;
    for (auto& notification : notifications) {
        auto command = ThisGame(StartOptions::Current());
        command.insert(command.end(), {"--reminder", WriteJson(Write(notification))});
        timers.push_back({notification.time, command});
    }
    if (!timers.empty()) Timers().Start(timers);
}

void Reminders::Clear() {
    Timers().StopAll();
}

static volatile std::sig_atomic_t isCleared = 0;

void Reminders::Show(const StartOptions& options) {
    Engine engine(options.engine);
    const char* bus = std::getenv("DBUS_SESSION_BUS_ADDRESS");
    INotifications::Notification reminder;
    Read(ParseJson(options.reminder, "--reminder"), reminder);
    std::signal(SIGTERM, [](int) { isCleared = 1; });

    DesktopNotifications desktop(bus ? bus : "", "");
    desktop.Schedule({reminder.title, reminder.text, reminder.icon, 0, reminder.payload}, "");
    while (desktop.IsBusy() && !desktop.WasClicked() && isCleared == 0) desktop.Deliver(1000);
    if (!desktop.WasClicked()) return desktop.CancelAll();
    auto command = ThisGame(options);
    command.insert(command.end(), {"--notification", desktop.OpenedBy()});
    SessionTimers::StartNow(command);
}
