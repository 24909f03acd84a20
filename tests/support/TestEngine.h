#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "support/Folder.h"

/// An engine that a test steps by hand, without a window. It keeps what was logged, and a test that ends with errors
/// it didn't take from there has failed.
class TestEngine {
public:
    explicit TestEngine(EngineOptions options = {}) : engine(Prepare(std::move(options))) {}

    /// Steps at 60 frames a second.
    void Frames(int count = 1) {
        while (count-- > 0) engine.Frame(1 / 60.f);
    }
    void Seconds(double seconds) { Frames(int(seconds * 60 + 0.5)); }
    std::vector<std::string> TakeErrors() { return std::exchange(log.errors, {}); }

    Folder folder;  ///< the player's own, when the test gives no other

private:
    EngineOptions Prepare(EngineOptions options) {
        if (options.data.empty()) options.data = folder.path;
        return options;
    }

    /// Goes after the engine, whose end is listened to as well.
    struct HeardLog {
        HeardLog() {
            Log::SetListener([this](LogLevel level, std::string_view text) {
                if (level == LogLevel::Error) errors.emplace_back(text);
            });
        }
        ~HeardLog() {
            Log::SetListener({});
            EXPECT_THAT(errors, testing::IsEmpty()) << "logged, and not expected by the test";
        }
        std::vector<std::string> errors;
    } log;

public:
    Engine engine;
};

/// What a call throws, in words.
inline std::string FailureOf(const std::function<void()>& work) {
    try {
        work();
    } catch (const std::exception& error) {
        return error.what();
    }
    return "nothing failed";
}
