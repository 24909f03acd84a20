/*
 * Converts colours between text and four floats, and hooks both directions into the type
 * description, so that content can hold colours. Text with a leading # is parsed as hex digits,
 * any other text is looked up in the theme.
 */
#include "engine/draw/Colour.h"

#include <fmt/format.h>

#include <charconv>
#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/draw/Theme.h"

Colour ReadColour(std::string_view text) {
    if (!text.starts_with('#')) return Engine::Theme()[text];
    std::string digits(text.substr(1));
    if (digits.size() == 6) digits += "ff";
    unsigned number = 0;
    auto read = std::from_chars(digits.data(), digits.data() + digits.size(), number, 16);
    // from_chars stops at the first character that is no hex digit, so the end of the reading is
    // checked too: "#12g45678" has eight digits but stops after two.
    if (digits.size() != 8 || read.ptr != digits.data() + 8)
        throw Error(fmt::format("\"{}\" is no colour: write \"#rrggbb\" or \"#rrggbbaa\"", text));
    auto part = [&](int shift) { return float(number >> shift & 255) / 255; };
    return {part(24), part(16), part(8), part(0)};
}

static std::string WriteColour(Colour colour) {
    auto part = [](float value) { return int(std::lround(std::min(std::max(value, 0.f), 1.f) * 255)); };
    auto text = fmt::format("#{:02x}{:02x}{:02x}", part(colour.r), part(colour.g), part(colour.b));
    // Opacity is compared after rounding: 0.999 gives 255 and is left out.
    return part(colour.a) == 255 ? text : text + fmt::format("{:02x}", part(colour.a));
}

Type Describe<Colour>::Make() {
    Type type = described::Common<Colour>(Type::Kind::Custom, "colour");
    type.read = [](void* place, const Value& from, Reading&) {
        *static_cast<Colour*>(place) = ReadColour(from.AsText());
    };
    type.write = [](const void* place) -> Value { return WriteColour(*static_cast<const Colour*>(place)); };
    return type;
}
