#pragma once

#include <fmt/format.h>

#include <charconv>
#include <cmath>
#include <glm/glm.hpp>
#include <string_view>

#include "engine/base/Error.h"

/// Reads numbers from a text that separates them by spaces, commas or nothing but their signs.
struct Numbers {
    std::string_view rest;

    /// The next character that isn't a separator, or 0 at the end.
    char Peek() {
        while (!rest.empty() && (rest[0] == ',' || (rest[0] > 0 && rest[0] <= ' '))) rest.remove_prefix(1);
        return rest.empty() ? 0 : rest[0];
    }
    bool HasNumber() {
        char next = Peek();
        return (next >= '0' && next <= '9') || next == '-' || next == '+' || next == '.';
    }
    /// Reads a number. Throws an Error when something else comes next.
    float Take() {
        if (Peek() == '+') rest.remove_prefix(1);
        double number = 0;
        auto [end, error] = std::from_chars(rest.data(), rest.data() + rest.size(), number);
        if (error != std::errc() || !(std::abs(number) < 1e9))
            throw Error(fmt::format("a number is missing before \"{:.20}\"", rest));
        rest.remove_prefix(std::size_t(end - rest.data()));
        return float(number);
    }
    glm::vec2 TakePoint() {
        float x = Take();
        return {x, Take()};
    }
};
