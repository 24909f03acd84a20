#include "ui/screens/herorun/HeroRunTexts.h"

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/base/Number.h"
#include "engine/text/Terms.h"
#include "meta/events/GameEventsModule.h"

EventStates HeroRunTexts::State() {
    if (TheHeroRun().IsEventActive.Value()) return EventStates::InProgress;
    return TheHeroRun().HasUnclaimedReward() ? EventStates::End : EventStates::NotStarted;
}

std::string HeroRunTexts::Countdown(EventStates state) {
    constexpr const char* terms[] = {"herorun.starts", "herorun.ends", "herorun.returns"};
    auto left = state == EventStates::InProgress ? TheHeroRun().TimeBeforeEnd() : TheHeroRun().TimeBeforeActive();
    return fmt::format("{} <color=#50F5FF>{}</color>", Engine::Terms().Find(terms[int(state)]), FormatDuration(left));
}

std::string HeroRunTexts::FormatDuration(EventSpan span) {
    int minutes = ToInt(span / std::chrono::minutes(1)), days = minutes / 60 / 24;
    auto rest = fmt::format("{:02}h {:02}m", minutes / 60 % 24, minutes % 60);
    return days >= 1 ? fmt::format("{}d {}", days, rest) : rest;
}

HeroRunTexts::HoursAndMinutes HeroRunTexts::Split(EventSpan left) {
    int minutes = std::max(1, ToInt(left / std::chrono::minutes(1)));
    return {std::to_string(minutes / 60), std::to_string(minutes % 60)};
}
