/*
 * Runs the countdown to expiresAt and raises OnExpire at its end. Enabling restarts it, but only
 * once Build has run.
 */
#include "ui/screens/menu/widgets/CircularCountdown.h"

#include "core/time/RemainingTimeFormatter.h"

void CircularCountdown::Build() {
    CircularWidget::Build();
    initialized = true;
    if (IsWorking()) OnEnable();
}

void CircularCountdown::OnEnable() {
    // Ends the previous loop, so that two never update the widget together.
    EndRoutines();
    if (initialized) Run(CountDown());
}

Routine CircularCountdown::CountDown() {
    SetText("");
    if (expiresAt == DateTime{}) co_return;
    while (TimeUtils::NowDateTime() <= expiresAt) {
        auto remaining = expiresAt - TimeUtils::NowDateTime();
        SetText(RemainingTimeFormatter::Format(remaining));
        // The lower limit of 1 avoids dividing by zero. With 12 of 48 hours left, this gives 0.25.
        SetProgressNormalized(double(remaining.count()) / double(std::max<std::int64_t>(totalDuration.count(), 1)));
        co_await RealSeconds(updateInterval);
    }
    SetText("");
    OnExpire.Raise();
}
