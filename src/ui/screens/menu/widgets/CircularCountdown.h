#pragma once

#include "core/time/TimeUtils.h"
#include "ui/screens/menu/widgets/CircularWidget.h"

/// A round button for what runs out. Set its fields, then build it.
class CircularCountdown : public CircularWidget {
public:
    DateTime expiresAt{};  ///< UTC; left alone, nothing is counted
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
