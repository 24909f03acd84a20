#pragma once

#include <charconv>
#include <optional>
#include <string_view>

/// Reads a number as programs write it: without spaces or a plus sign. Returns nothing for any other text, or if the
/// number doesn't fit into a `T`. Whole numbers may have another base than 10. For numbers written by people, see
/// `ParseNumber`.
template <class T>
std::optional<T> NumberIn(std::string_view text, auto... base) {
    T number{};
    const char* end = text.data() + text.size();
    auto [rest, error] = std::from_chars(text.data(), end, number, base...);
    return error == std::errc() && rest == end ? std::optional(number) : std::nullopt;
}
