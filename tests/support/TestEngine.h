#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "support/Folder.h"

/// An engine without a window, whose frames are run by the test. Records all errors that are logged, and makes the test
/// fail if there are any at its end. A test that expects errors must take them by TakeErrors().
class TestEngine {
public:
    explicit TestEngine(EngineOptions options = {}) : engine(Prepare(std::move(options))) {}

    /// Runs `count` frames of 1/60 second.
    void Frames(int count = 1) {
        while (count-- > 0) engine.Frame(1 / 60.f);
    }
    void Seconds(double seconds) { Frames(int(seconds * 60 + 0.5)); }
    std::vector<std::string> TakeErrors() { return std::exchange(log.errors, {}); }

    Folder folder;  ///< contains the player's data, unless the options specify another folder

private:
    EngineOptions Prepare(EngineOptions options) {
        if (options.data.empty()) options.data = folder.path;
        return options;
    }

    /// Declared before the engine, so that it also records errors during the engine's destruction.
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

/// Calls a function that is expected to throw, and returns the message of the error.
inline std::string FailureOf(const std::function<void()>& work) {
    try {
        work();
    } catch (const std::exception& error) {
        return error.what();
    }
    return "nothing failed";
}
