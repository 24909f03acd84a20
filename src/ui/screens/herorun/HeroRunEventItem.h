#pragma once

#include "ui/screens/herorun/HeroRunTexts.h"
#include "ui/screens/herorun/heroes/EventHeroPreviewSmall.h"

/// The hero run's banner in the menu: its heroes, and the time until it opens or closes. It is taller while the run is
/// open.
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
    Ref<Object> notStartStateView, inProgressStateView, endStateView;
    Ref<Text> notStartTime, inProgressTime, endTime;
    std::vector<Ref<EventHeroPreviewSmall>> heroViews;

    EventStates currentState = EventStates::NotStarted;
    Ref<Rectangle> rect;
    Disposables unsubscribeUpdate;

public:
    FIELDS(HeroRunEventItem, notStartStateView, inProgressStateView, endStateView, notStartTime, inProgressTime,
           endTime, heroViews)
    CALLS(HandleOpenEventPage)
};
