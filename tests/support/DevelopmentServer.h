#pragma once

#include <atomic>
#include <filesystem>

#include "support/TestServer.h"

/// The servers that the game talks to, on this device and out of one folder: files to download, and the hosted tree of
/// JSON, which keeps a file for each record of a player. What answers it gives, and how badly, can change at any time.
class DevelopmentServer {
public:
    enum class Mood { Answers, HangsUp, FallsSilent, Fails, TalksNonsense };

    explicit DevelopmentServer(std::filesystem::path folder);

    std::atomic<Mood> mood = Mood::Answers;
    TestServer server;

private:
    TestServer::Answer Answer(const TestServer::Request&);
    TestServer::Answer AnswerDatabase(const TestServer::Request&);

    std::filesystem::path folder;
};
