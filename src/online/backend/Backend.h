#pragma once

#include <optional>
#include <string>

#include "engine/base/Log.h"
#include "engine/flow/Task.h"

/// One call of the game's own backend.
struct BackendCall {
    const char* method;
    std::string path;
    const char* failure;  ///< what the log says then, before status and answer
    LogLevel level = LogLevel::Warning;
    std::string body = {};
    bool withToken = true;
    bool onlyStatusCounts = false;  ///< the answer may break off
};

/// The answer, or nothing when the call has failed: only status 200 is a success. Without a token it throws.
Task<std::optional<std::string>> TryAsk(BackendCall);
/// Throws when it has failed.
Task<std::string> Ask(BackendCall);
