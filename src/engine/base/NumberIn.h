#pragma once

#include <charconv>
#include <optional>
#include <string_view>

/// The number that the whole text is, as a machine writes it: no spaces, no plus. Nothing for any other text, or when
/// it doesn't fit into a `T`. A whole number may be given its base. For what people write, see `ParseNumber`.
template <class T>
std::optional<T> NumberIn(std::string_view text, auto... base) {
    T number{};
    const char* end = text.data() + text.size();
    auto [rest, error] = std::from_chars(text.data(), end, number, base...);
    return error == std::errc() && rest == end ? std::optional(number) : std::nullopt;
}
