#pragma once

#include <atomic>
#include <filesystem>
#include <limits>

#include "support/DevelopmentAccounts.h"
#include "support/DevelopmentLeaderboard.h"
#include "support/LocalTimeServer.h"

/// The servers that the game talks to, on this device and out of one folder: files to download, sign-in, the backend,
/// the time, and the hosted tree of JSON, which keeps a file for each record of a player and changes any number of them
/// in one step. Operators edit "readonly-users" in that folder. What answers it gives, and how badly, can change at any
/// time.
///
/// It is for development alone. It checks who a player is by his token, and that he reads and writes only his own
/// records; it believes all that stands in them, and any score that he reports. A public server must check besides that
/// a score comes from battles that he can have played, that gems and purchases agree with the store's receipts, and how
/// much and how often he writes; and it needs TLS.
class DevelopmentServer {
public:
    enum class Mood { Answers, HangsUp, FallsSilent, Fails, TalksNonsense };

    explicit DevelopmentServer(std::filesystem::path folder);
    /// What a game service would give the device for that profile; good for one use.
    std::string IssueCode(const std::string& profile);

    std::atomic<Mood> mood = Mood::Answers;
    std::atomic<int> moodLasts = std::numeric_limits<int>::max();  ///< for so many requests
    std::string moodyPath = "/";                                   ///< to what is below; set it before any comes
    std::atomic<std::int64_t> clock = 0;                           ///< milliseconds since 1970; 0: the device's

private:
    std::int64_t Now() const;
    TestServer::Answer Answer(const TestServer::Request&);
    TestServer::Answer Route(const TestServer::Request&);
    TestServer::Answer AnswerBackend(const TestServer::Request&);
    TestServer::Answer AnswerDatabase(const TestServer::Request&, const std::filesystem::path& node);

    std::filesystem::path folder;
    std::mutex mutex;
    DevelopmentAccounts accounts;
    DevelopmentLeaderboard leaderboard;

public:  // last, so that their threads end first
    TestServer server;
    LocalTimeServer time;
};
