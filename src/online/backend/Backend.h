#pragma once

#include <optional>
#include <string>

#include "engine/base/Log.h"
#include "engine/flow/Task.h"

/// One request to the game's own backend.
struct BackendCall {
    const char* method;
    std::string path;
    const char* failure;  ///< start of the log line when it fails; status and answer follow
    LogLevel level = LogLevel::Warning;
    std::string body = {};
    bool withToken = true;
    bool onlyStatusCounts = false;  ///< an incomplete answer is no failure
};

/// Returns the answer, or nothing when the request has failed: only status 200 is a success. Throws when there is no
/// token.
Task<std::optional<std::string>> TryAsk(BackendCall);
/// Throws when the request has failed.
Task<std::string> Ask(BackendCall);
