#pragma once

#include <optional>
#include <string>

#include "engine/base/Log.h"
#include "engine/flow/Task.h"

/// One request to the game's own backend.
struct BackendCall {
    const char* method;
    std::string path;
    /// Beginning of the message that is logged if the request fails; status and answer are appended.
    const char* failure;
    LogLevel level = LogLevel::Warning;
    std::string body = {};
    bool withToken = true;
    /// True: with the status 200, the request has succeeded even if the answer's text is incomplete.
    bool onlyStatusCounts = false;
};

/// Returns the answer or, if the status isn't 200, nothing. Throws if there is no token.
Task<std::optional<std::string>> TryAsk(BackendCall);
/// Like TryAsk(), but throws if the request fails.
Task<std::string> Ask(BackendCall);
