#pragma once

#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

/// Starts the current level for its price in energy. It isn't part of a tab's page: if the player changed tabs after
/// paying, it would be disabled, and the level would never start.
class PlayButtonController : public Component {
public:
    void HandlePlayBtnClick();

    void OnStart() override;

private:
    static int GetEnergyDelta();  // the energy that would be left after paying; negative if the player has too little
    void PlayBtnClickAnimated();
    Routine StartGame();

    Ref<Text> price;
    bool canNotTakeCoins = false;  // true once the price is paid, so that a second tap doesn't pay it again

public:
    FIELDS(PlayButtonController, price)
    CALLS(HandlePlayBtnClick)
};
