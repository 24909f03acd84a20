#pragma once

#include <optional>

#include "battle/level/result/LevelCompleteData.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/screens/levelend/ILevelCompletePopup.h"
#include "ui/widgets/buttons/ButtonIcon.h"
#include "ui/widgets/buttons/ButtonText.h"

/// Appears when the hero has died. For five seconds the player can revive the hero for an ad or gems; the very first
/// revive is free.
class RevivePopup : public Component, public ILevelCompletePopup {
public:
    void Show(const LevelCompleteData&, std::function<void(AfterLevelCompleteAction)> callback) override;
    void HandleAdvReviveIntent();
    void HandleGemReviveIntent();
    void HandleSkip();
    void ShowDebug();  ///< for testing: shows a sample

    /// The gems that would be left after paying for a revive; negative if the player has too few.
    static int GetGemsDelta();
    static bool CanBuyRevive() { return GetGemsDelta() >= 0; }

    void OnPause(bool paused) override { isAway = paused; }
    void OnDisable() override;

private:
    void Dispose();
    void UpdateButtons();
    void SetCanAdRevive(bool);
    void SetCanGemRevive(bool);
    void GemRevive();
    void FreeRevive() { CloseWith(AfterLevelCompleteAction::revive); }
    // The gems themselves are taken by the caller of Show().
    void BuyReviveGem() { CloseWith(AfterLevelCompleteAction::revive); }
    bool TakesInput() const { return callback && !inputBlocked && !pauseCountDown; }
    void BlockInput();
    void CloseWith(AfterLevelCompleteAction);
    void Close();
    Routine CountDown();
    void SetProgress(float fraction);

    LevelCompleteData data;
    std::function<void(AfterLevelCompleteAction)> callback;
    AfterLevelCompleteAction afterAction = AfterLevelCompleteAction::skipRevive;
    bool pauseCountDown = false, inputBlocked = false;
    bool isAway = false;  // true while the player is in another app; the countdown waits then
    std::optional<int> lastSecondsLeft;

    Ref<FadeGroup> mainCanvasGroup;
    Ref<Image> progressor;
    Ref<Text> reviveSecondsLeft;
    Ref<Object> advReviveButton, gemReviveButton;
    Ref<ButtonIcon> gemReviveButtonCurrencyIcon;
    Ref<ButtonText> gemRevivePrice;
    Term freeLocalizeKey{"levelend.free"};

public:
    FIELDS(RevivePopup, mainCanvasGroup, progressor, reviveSecondsLeft, advReviveButton, gemReviveButton,
           gemReviveButtonCurrencyIcon, gemRevivePrice, freeLocalizeKey)
    CALLS(HandleAdvReviveIntent, HandleGemReviveIntent, HandleSkip)
};
