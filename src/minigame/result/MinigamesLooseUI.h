#pragma once

#include <functional>

#include "engine/ui/controls/Button.h"

/// After a defeat, asks whether the player wants to try again or continue to the battle.
class MinigamesLooseUI : public Component {
public:
    void Show(std::function<void(bool repeat)> callback);
    void HandleSkip();
    void HandleRepeat();
    /// The number of the next attempt; 0 before the first run.
    static int CurrentAttemptNum();

    void OnCreate() override;

private:
    Ref<Object> Content;
    Ref<Button> SkipButton, RepeatButton, TapToClose;
    std::function<void(bool)> callback;

public:
    FIELDS(MinigamesLooseUI, Content, SkipButton, RepeatButton, TapToClose)
};
