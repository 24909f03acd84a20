#include "core/time/RemainingTimeFormatter.h"

#include <fmt/format.h>

std::string RemainingTimeFormatter::Format(std::chrono::milliseconds left) {
    using namespace std::chrono;
    const auto allHours = duration_cast<hours>(left).count(), days = allHours / 24, hoursOfDay = allHours % 24;
    const auto minutesOfHour = duration_cast<minutes>(left).count() % 60;
    if (days >= 1) return hoursOfDay ? fmt::format("{}d {}h", days, hoursOfDay) : fmt::format("{}d", days);
    return allHours >= 1 ? fmt::format("{}h {}m", allHours, minutesOfHour) : fmt::format("{}m", minutesOfHour);
}
