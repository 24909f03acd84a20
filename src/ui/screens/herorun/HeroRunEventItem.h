#pragma once

#include "ui/screens/herorun/HeroRunTexts.h"
#include "ui/screens/herorun/heroes/EventHeroPreviewSmall.h"

/// The hero run's entry in the menu. Until the run opens, it is a small tile with the time left. Then it is a banner
/// with the run's heroes, which is taller while the run is open.
class HeroRunEventItem : public Component {
public:
    void Build();
    /// Despite its name, updates the banner every second.
    void UpdateEveryMinute();
    void UpdateTimeTexts();
    static std::string GetFormatDuration(EventSpan span) { return HeroRunTexts::FormatDuration(span); }
    static void ConcatString(std::string& text, const std::string& add) { text += add + "\n"; }
    void HandleOpenEventPage();

    void OnCreate() override;
    void OnStart() override;

private:
    static bool IsOpened();

    Ref<Object> notStartStateView, inProgressStateView, endStateView, banner, badge;
    Ref<Text> notStartTime, inProgressTime, endTime;
    std::vector<Ref<EventHeroPreviewSmall>> heroViews;

    EventStates currentState = EventStates::NotStarted;
    Ref<Rectangle> rect;
    Disposables unsubscribeUpdate;

public:
    FIELDS(HeroRunEventItem, notStartStateView, inProgressStateView, endStateView, banner, badge, notStartTime,
           inProgressTime, endTime, heroViews)
    CALLS(HandleOpenEventPage)
};
