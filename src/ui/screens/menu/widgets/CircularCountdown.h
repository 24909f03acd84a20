#pragma once

#include "core/time/TimeUtils.h"
#include "ui/screens/menu/widgets/CircularWidget.h"

/// A round button with a countdown for something that expires. Set its fields, then call Build.
class CircularCountdown : public CircularWidget {
public:
    DateTime expiresAt{};  ///< the end of the countdown in UTC; without it, none is shown
    std::chrono::milliseconds totalDuration = std::chrono::hours(48);
    int updateInterval = 60;  ///< seconds between two updates of the text
    std::string id;
    Signal<> OnExpire;

    void Build() override;

    void OnEnable() override;
    void OnDisable() override { EndRoutines(); }
    /// Shows the right time at once when the player comes back to the game.
    void OnPause(bool paused) override {
        if (!paused && IsWorking()) OnEnable();
    }

    FIELDS_WITH_BASE(CircularCountdown, CircularWidget, updateInterval, id)

private:
    Routine CountDown();

    bool initialized = false;
};
