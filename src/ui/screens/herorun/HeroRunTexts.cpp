#include "ui/screens/herorun/HeroRunTexts.h"

#include <fmt/format.h>

#include "core/GameServices.h"
#include "core/time/RemainingTimeFormatter.h"
#include "engine/Engine.h"
#include "engine/base/Number.h"
#include "engine/text/Terms.h"
#include "meta/events/GameEventsModule.h"

EventStates HeroRunTexts::State() {
    if (GameServices::HeroRun().IsEventActive.Value()) return EventStates::InProgress;
    return GameServices::HeroRun().HasUnclaimedReward() ? EventStates::End : EventStates::NotStarted;
}

std::string HeroRunTexts::Countdown(EventStates state, bool isOnPage) {
    constexpr const char* onBanner[] = {"herorun.starts", "herorun.ends", "herorun.returns"};
    constexpr const char* onPage[] = {"herorun.page.starts", "herorun.page.ends", "herorun.page.returns"};
    auto& terms = isOnPage ? onPage : onBanner;
    auto& run = GameServices::HeroRun();
    if (run.TimeBeforeEnd() > EventSpan()) state = EventStates::InProgress;  // also while old prizes wait
    auto left = state == EventStates::InProgress ? run.TimeBeforeEnd() : run.TimeBeforeActive();
    return fmt::format("{} <color=#50F5FF>{}</color>", Engine::Terms().Find(terms[int(state)]), FormatDuration(left));
}

std::string HeroRunTexts::FormatDuration(EventSpan span) {
    int minutes = ToInt(span / std::chrono::minutes(1)), days = minutes / 60 / 24;
    return FillIn(Engine::Terms().Find(days >= 1 ? "herorun.clock.days" : "herorun.clock"),
                  {std::to_string(days), fmt::format("{:02}", minutes / 60 % 24), fmt::format("{:02}", minutes % 60)});
}

std::string HeroRunTexts::HoursAndMinutes(EventSpan left, std::string_view term) {
    std::chrono::minutes minutes(std::max(1, ToInt(left / std::chrono::minutes(1))));
    return RemainingTimeFormatter::HoursAndMinutes(minutes, term);
}
