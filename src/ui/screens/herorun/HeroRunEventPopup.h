#pragma once

#include "engine/base/Signal.h"
#include "engine/ui/graphics/Text.h"
#include "ui/screens/herorun/HeroRunTexts.h"
#include "ui/screens/menu/LootReceiveAnimated.h"

class CommonRewardModel;

/// The page of the hero run: the event while it is on, then the rewards left to collect, otherwise a description. It
/// changes with the event's state while it is open.
class HeroRunEventPopup : public Component {
public:
    Signal<> OnClose;

    void Build();
    void HandleClosePopup() { OnClose.Raise(); }
    /// Shows what was just claimed: chests open one after another, with all that came with them; other coins, gems and
    /// keys fly from the object `from` to their counters.
    void ShowGain(const std::vector<CommonRewardModel>& claimed, Object& from);

    void OnStart() override;

private:
    Routine CountDown();
    Routine RevealChests(std::vector<CommonRewardModel> claimed);

    Ref<Object> collectAllState, isRunningState, aboutState, flights;
    Ref<Text> timer, question;
    Ref<LootReceiveAnimated> lootReceive;

    EventStates currentState = EventStates::NotStarted;

public:
    FIELDS(HeroRunEventPopup, collectAllState, isRunningState, aboutState, flights, timer, question, lootReceive)
    CALLS(HandleClosePopup)
};
