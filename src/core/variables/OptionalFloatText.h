#pragma once

#include <fmt/format.h>

#include "core/variables/OptionalFloatVariable.h"

/// Formats the number, by default with "{}". Returns an empty text if there is no number.
inline std::string ToString(const OptionalFloatVariable& optional, std::string_view format = "{}") {
    return optional.HasValue() ? fmt::format(fmt::runtime(format), optional.value) : "";
}
