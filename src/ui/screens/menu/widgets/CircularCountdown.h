#pragma once

#include "core/time/TimeUtils.h"
#include "ui/screens/menu/widgets/CircularWidget.h"

/// A round button with a countdown for something that expires. Set its fields, then call Build.
class CircularCountdown : public CircularWidget {
public:
    DateTime expiresAt{};  ///< UTC; if it isn't set, there is no countdown
    std::chrono::milliseconds totalDuration = std::chrono::hours(48);
    int updateInterval = 60;  ///< seconds
    std::string id;
    Signal<> OnExpire;

    void Build() override;

    void OnEnable() override;
    void OnDisable() override { EndRoutines(); }

    FIELDS_WITH_BASE(CircularCountdown, CircularWidget, updateInterval, id)

private:
    Routine CountDown();

    bool initialized = false;
};
