#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "support/Folder.h"

/// An engine that a test steps by hand, without a window. It keeps all logged errors, and fails the test if some are
/// left at its end: take expected ones with TakeErrors().
class TestEngine {
public:
    explicit TestEngine(EngineOptions options = {}) : engine(Prepare(std::move(options))) {}

    /// Steps at 60 frames a second.
    void Frames(int count = 1) {
        while (count-- > 0) engine.Frame(1 / 60.f);
    }
    void Seconds(double seconds) { Frames(int(seconds * 60 + 0.5)); }
    std::vector<std::string> TakeErrors() { return std::exchange(log.errors, {}); }

    Folder folder;  ///< holds the player's data, unless the options name another folder

private:
    EngineOptions Prepare(EngineOptions options) {
        if (options.data.empty()) options.data = folder.path;
        return options;
    }

    /// Declared before the engine, so that it also hears errors from the engine's end.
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

/// The message of the error that a call throws.
inline std::string FailureOf(const std::function<void()>& work) {
    try {
        work();
    } catch (const std::exception& error) {
        return error.what();
    }
    return "nothing failed";
}
