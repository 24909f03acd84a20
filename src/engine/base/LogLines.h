#pragma once

#include <string_view>

#include "engine/base/Log.h"
#include "engine/base/Signal.h"

/// Every message that the main thread logs, for any number of listeners; the terminal gets it all the same. What a
/// listener logs himself isn't told again.
Signal<LogLevel, std::string_view>& LogLines();
