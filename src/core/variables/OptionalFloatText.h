#pragma once

#include <fmt/format.h>

#include "core/variables/OptionalFloatVariable.h"

/// Its number in the wanted form, as in "{:.1f}"; no letter at all when it has none.
inline std::string ToString(const OptionalFloatVariable& optional, std::string_view format = "{}") {
    return optional.HasValue() ? fmt::format(fmt::runtime(format), optional.value) : "";
}
