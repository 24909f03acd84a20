#pragma once

#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

/// Starts the current level, for its price in energy. It stands where no tab switches it off: what is paid is played.
class PlayButtonController : public Component {
public:
    void HandlePlayBtnClick();

    void OnStart() override;

private:
    static int GetEnergyDelta();  // what is left after the price; below 0 it is missing
    void PlayBtnClickAnimated();
    Routine StartGame();

    Ref<Text> price;
    bool canNotTakeCoins = false;  // it is paid

public:
    FIELDS(PlayButtonController, price)
    CALLS(HandlePlayBtnClick)
};
