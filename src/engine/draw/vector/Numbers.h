#pragma once

#include <fmt/format.h>

#include <charconv>
#include <cmath>
#include <glm/glm.hpp>
#include <string_view>

#include "engine/base/Error.h"

/// Reads the numbers of a text. They are separated by spaces or commas, or just by a minus or plus sign.
struct Numbers {
    std::string_view rest;

    /// Returns the next character that isn't a separator, or 0 at the end of the text.
    char Peek() {
        while (!rest.empty() && (rest[0] == ',' || (rest[0] > 0 && rest[0] <= ' '))) rest.remove_prefix(1);
        return rest.empty() ? 0 : rest[0];
    }
    bool HasNumber() {
        char next = Peek();
        return (next >= '0' && next <= '9') || next == '-' || next == '+' || next == '.';
    }
    /// Reads the next number. Throws an Error if there is something else.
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
