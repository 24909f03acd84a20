#pragma once

#include <string>
#include <vector>

/// At each start, downloaded settings are on trial until the player is in the game. When a start failed or had to be
/// killed, its settings are deleted, and content with the same tokens isn't downloaded again.
struct SettingsTrial {
    /// If the trial of the last start is still open, that start has hung, or the device was only switched off. So the
    /// downloads are refused when that happens twice in a row.
    static void JudgeLast();
    /// `tokens` belong to the downloads that this start uses.
    static void Begin(const std::vector<std::string>& tokens);
    /// Called when the player is in the game (`isPassed`), or when the start has failed.
    static void End(bool isPassed);
    /// Called when the player closes the game. Closing it while it loads doesn't count as a failed start, unless the
    /// start had hung for long.
    static void Cancel();

    static bool IsRefused(const std::string& token);
    static void ForgetRefusal();
};
