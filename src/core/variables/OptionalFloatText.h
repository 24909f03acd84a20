#pragma once

#include <fmt/format.h>

#include "core/variables/OptionalFloatVariable.h"

/// Formats the number, as by "{:.1f}"; an empty text when there is none.
inline std::string ToString(const OptionalFloatVariable& optional, std::string_view format = "{}") {
    return optional.HasValue() ? fmt::format(fmt::runtime(format), optional.value) : "";
}
