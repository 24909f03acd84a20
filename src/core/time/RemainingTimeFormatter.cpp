#include "core/time/RemainingTimeFormatter.h"

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/text/Terms.h"

std::string RemainingTimeFormatter::Format(std::chrono::milliseconds left) {
    using namespace std::chrono;
    const auto allHours = duration_cast<hours>(left).count(), days = allHours / 24, hoursOfDay = allHours % 24;
    const auto minutesOfHour = duration_cast<minutes>(left).count() % 60;
    auto write = [](std::string_view term, auto... parts) {
        return FillIn(Engine::Terms().Find(term), {std::to_string(parts)...});
    };
    if (days >= 1 && hoursOfDay) return write("common.dayshours", days, hoursOfDay);
    if (days >= 1) return write("common.days", days);
    if (allHours < 1) return write("common.minutes", minutesOfHour);
    auto parts = HoursAndMinutes(duration_cast<minutes>(left));
    return FillIn(Engine::Terms().Find("common.hoursminutes"), {parts[0], parts[1], parts[2]});
}

std::vector<std::string> RemainingTimeFormatter::HoursAndMinutes(std::chrono::minutes left) {
    auto hours = left.count() / 60, minutes = left.count() % 60;
    return {std::to_string(hours), std::to_string(minutes), fmt::format("{:02}", minutes)};
}
