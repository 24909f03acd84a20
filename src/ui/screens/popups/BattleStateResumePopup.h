#pragma once

#include <functional>

#include "engine/flow/Tween.h"
#include "engine/world/Object.h"

/// Asks whether to resume the battle that the player left unfinished.
class BattleStateResumePopup : public Component {
public:
    void SetCallback(std::function<void(bool resume)> next) { callback = std::move(next); }
    void OnCreate() override;
    void OnConfirm() { Answer(true); }
    void OnCancel() { Answer(false); }
    /// Closes the popup without calling the callback.
    void AfterChoose();
    void BlockInput();
    void ShowOpen();
    void ShowClose();

private:
    void Answer(bool resume);
    Tween FadeTo(float opacity);

    std::function<void(bool)> callback;

public:
    FIELDS(BattleStateResumePopup)
    CALLS(OnConfirm, OnCancel)
};
