#pragma once

#include <string_view>

#include "engine/base/Log.h"
#include "engine/base/Signal.h"

/// Raised for every message that the main thread logs, in addition to the usual output. It isn't raised for messages
/// that its own listeners log.
Signal<LogLevel, std::string_view>& LogLines();
