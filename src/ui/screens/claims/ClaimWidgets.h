#pragma once

#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

// The round buttons beside the menu's planet. Each shows its badge while something can be claimed.

/// The button for achievements. It destroys itself if achievements are turned off.
class AchievementWidget : public Component {
public:
    void HandleClick();
    void OnStart() override;

private:
    void UpdateBadge(bool canClaim) { badge->SetActive(canClaim); }
    Ref<Object> badge;

public:
    FIELDS(AchievementWidget, badge)
    CALLS(HandleClick)
};

/// A button that is visible only while its module is on. The module needs the time from the network for that.
class TimedWidget : public Component {
protected:
    void FollowModule(std::function<bool()> isModuleTurnedOn);
    Ref<Object> badge;

public:
    FIELDS(TimedWidget, badge)
};

class DailyRewardWidget : public TimedWidget {
public:
    void HandleClick();
    void OnStart() override;

private:
    Ref<Text> dayIndex;

public:
    FIELDS_WITH_BASE(DailyRewardWidget, TimedWidget, dayIndex)
    CALLS(HandleClick)
};

class IdleWidget : public TimedWidget {
public:
    void HandleClick();
    void OnStart() override;

    FIELDS_WITH_BASE(IdleWidget, TimedWidget)
    CALLS(HandleClick)
};
