/*
 * Converts durations between milliseconds and clock text. Reading takes the text apart from left
 * to right, and each part is checked before the next one is read.
 */
#include "settings/schema/TimeSpan.h"

#include <fmt/format.h>

#include "core/time/ClockText.h"
#include "engine/base/Error.h"
#include "engine/base/NumberIn.h"
#include "engine/data/Data.h"

/// Reads the number before `end`, which must be less than `below`, and removes both from the text.
static std::int64_t Part(std::string_view& text, char end, std::int64_t below) {
    // An `end` of 0 takes all the remaining text. The number stays -1 if the separator is missing
    // or the text is negative or unreadable, so one range check rejects them all.
    auto length = end ? text.find(end) : text.size();
    std::int64_t number = -1;
    if (length != std::string_view::npos && !text.starts_with('-'))
        number = NumberIn<std::int64_t>(text.substr(0, length)).value_or(-1);
    if (number < 0 || number >= below) throw Error("a time as in \"1.12:30:00\" wanted");
    text.remove_prefix(length + (end ? 1 : 0));
    return number;
}

static std::int64_t ParseMilliseconds(std::string_view text) {
    // Days are present only if a dot comes before the first colon. "1.12:30:00" gives 36.5 hours,
    // which is 131,400,000 milliseconds.
    std::int64_t days = text.find('.') < text.find(':') ? Part(text, '.', 100'000) : 0;
    std::int64_t hours = Part(text, ':', 24), minutes = Part(text, ':', 60), seconds = Part(text, 0, 60);
    return (((days * 24 + hours) * 60 + minutes) * 60 + seconds) * 1000;
}

static std::string Text(std::int64_t milliseconds) {
    // Whole seconds are written, so 1500 milliseconds lose their half second.
    auto seconds = milliseconds / 1000, days = seconds / 86400;
    auto time = ClockText(seconds);
    return days ? fmt::format("{}.{}", days, time) : time;
}

Type Describe<TimeSpan>::Make() {
    Type type = described::Common<TimeSpan>(Type::Kind::Custom, "time span");
    type.read = [](void* place, const Value& from, Reading&) {
        static_cast<TimeSpan*>(place)->milliseconds = from.IsNull() ? 0 : ParseMilliseconds(from.AsText());
    };
    type.write = [](const void* place) { return Value(Text(static_cast<const TimeSpan*>(place)->milliseconds)); };
    return type;
}
