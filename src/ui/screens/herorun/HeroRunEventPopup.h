#pragma once

#include "engine/ui/graphics/Text.h"
#include "ui/screens/herorun/HeroRunTexts.h"
#include "ui/screens/menu/LootReceiveAnimated.h"

class CommonRewardModel;

/// The page of the hero run: the run itself, what is left to collect of it, or what it is about. It follows the
/// calendar while it is open.
class HeroRunEventPopup : public Component {
public:
    Signal<> OnClose;

    void Build();
    void HandleClosePopup() { OnClose.Raise(); }
    /// What was just claimed there flies to its counters.
    void ShowGain(const CommonRewardModel&, Object& from);

    void OnStart() override;

private:
    Routine CountDown();

    Ref<Object> collectAllState, isRunningState, aboutState, flights;
    Ref<Text> timer, nextPlace;
    Ref<LootReceiveAnimated> lootReceive;

    EventStates currentState = EventStates::NotStarted;

public:
    FIELDS(HeroRunEventPopup, collectAllState, isRunningState, aboutState, flights, timer, nextPlace, lootReceive)
    CALLS(HandleClosePopup)
};
