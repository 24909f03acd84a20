#pragma once

#include "battle/level/result/LevelCompleteData.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "ui/screens/levelend/ILevelCompletePopup.h"

/// The hero has fallen. For five seconds an ad or gems bring him back; the first time ever costs nothing.
class RevivePopup : public Component, public ILevelCompletePopup {
public:
    void Show(const LevelCompleteData&, std::function<void(AfterLevelCompleteAction)> callback) override;
    void HandleAdvReviveIntent();
    void HandleGemReviveIntent();
    void HandleSkip() { Close(AfterLevelCompleteAction::skipRevive); }

private:
    static int GetGemsDelta();  // what is left after a revive; below 0 it is missing
    void ShowPrice(bool isFree);
    void Close(AfterLevelCompleteAction);
    Routine CountDown();
    void SetProgress(float part);

    std::function<void(AfterLevelCompleteAction)> callback;
    bool isFreeRevive = false;
    bool pauseCountDown = false;
    int lastSecondsLeft = 0;  // 0: none were shown yet

    Ref<Image> progressor;
    Ref<Text> reviveSecondsLeft, gemRevivePrice;
    Ref<Object> advReviveButton, gemReviveButton, gemReviveButtonCurrencyIcon;

public:
    FIELDS(RevivePopup, progressor, reviveSecondsLeft, gemRevivePrice, advReviveButton, gemReviveButton,
           gemReviveButtonCurrencyIcon)
    CALLS(HandleAdvReviveIntent, HandleGemReviveIntent, HandleSkip)
};
