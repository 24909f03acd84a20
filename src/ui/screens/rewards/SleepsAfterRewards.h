#pragma once

#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/ui/controls/Button.h"

/// Belongs on a button that spends something, and that may lie below a popup with rewards. Whoever taps quickly through
/// the contents of a chest taps once too often, so the button sleeps for a moment after that popup has closed.
class SleepsAfterRewards : public Component {
public:
    void OnCreate() override {
        disposables += Runtime::EventService().Meta.AfterResourcesReward.Subscribe(
            [this] { Owner().Find<Button>()->SleepFor(seconds); });
    }

private:
    float seconds = 1.2f;

public:
    FIELDS(SleepsAfterRewards, seconds)
};
