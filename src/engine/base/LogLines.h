#pragma once

#include <string_view>

#include "engine/base/Log.h"
#include "engine/base/Signal.h"

/// Raised for every message that the main thread logs, in addition to the usual output. It isn't raised for messages
/// that its own listeners log. The second text is the stack trace of an error, "at src/app/Game.cpp:42", and else
/// empty.
Signal<LogLevel, std::string_view, std::string_view>& LogLines();
