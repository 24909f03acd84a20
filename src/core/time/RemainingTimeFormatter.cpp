/*
 * Turns a duration into text by choosing a term for its size and filling in the numbers.
 */
#include "core/time/RemainingTimeFormatter.h"

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/text/Terms.h"

std::string RemainingTimeFormatter::Format(std::chrono::milliseconds left) {
    using namespace std::chrono;
    // For example, 29 hours give 1 day and 5 hours of the day.
    const auto allHours = duration_cast<hours>(left).count(), days = allHours / 24, hoursOfDay = allHours % 24;
    const auto minutesOfHour = duration_cast<minutes>(left).count() % 60;
    auto write = [](std::string_view term, auto... parts) {
        return FillIn(Engine::Terms().Find(term), {std::to_string(parts)...});
    };
    // From one day on, minutes are dropped; 48 hours and 30 minutes are written as 2 days.
    if (days >= 1 && hoursOfDay) return write("common.dayshours", days, hoursOfDay);
    if (days >= 1) return write("common.days", days);
    if (allHours < 1) return write("common.minutes", minutesOfHour);
    return HoursAndMinutes(duration_cast<minutes>(left));
}

std::string RemainingTimeFormatter::HoursAndMinutes(std::chrono::minutes left, std::string_view term) {
    auto pattern = Engine::Terms().Find(term);
    auto hours = left.count() / 60, minutes = left.count() % 60;
    // The translated pattern decides: "{0}:{1}" turns 5 minutes into "05", "{0}h {1}m" into "5".
    int digits = pattern.find(":{1}") == pattern.npos ? 1 : 2;
    return FillIn(pattern, {std::to_string(hours), fmt::format("{:0{}}", minutes, digits)});
}
