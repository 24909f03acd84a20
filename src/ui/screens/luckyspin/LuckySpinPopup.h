/*
 * Holds the state of the wheel popup: references to its scene objects, the rolled reward and the
 * numbers of a turning wheel. The roll fixes the winner's number first, and the angle at which the
 * wheel stops is worked out from it, so the turning decides nothing. The speed is updated on each
 * frame and read from outside through a getter. Tweens and sequences are kept as members, so that
 * a later call can reach those still running.
 */
#pragma once

#include "engine/flow/Curve.h"
#include "engine/flow/Sequence.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Button.h"
#include "meta/luckyspin/LuckySpinModule.h"
#include "ui/screens/luckyspin/WheelElement.h"
#include "ui/screens/popups/PopupManager.h"
#include "ui/widgets/buttons/PointerHelper.h"

/// The wheel of fortune. One spin is free; then a richer wheel slides in, which spins for an ad. The prize is granted
/// before the wheel turns; the popup only shows it.
class LuckySpinPopup : public Component, public ICachedPopup {
public:
    static constexpr const char* scene = "LuckySpinPopup";
    std::function<void()> onClose;

    void InCacheContext() override;
    Routine PaintAhead() override;
    void Init() override;
    void Dispose();
    void RollIntent();
    // CALLS names this method at the end of the class, so it is public while AnimateClose stays
    // private.
    void HandleClose() { AnimateClose(); }

    float GetSpeed() const { return wheelSpeed; }
    // Winner 3 gives 360 - 135 = 225 degrees, and winner 0 gives a full 360, not 0. For the
    // numbers 0 to 7 the result stays between 45 and 360.
    float AngleBeforeTarget() const { return 360 - oneSectionAngle * float(predefinedReward.winnerNumber); }
    /// Whether the next spin costs an ad.
    bool IsAdvTry() const { return isAdvTry; }

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override { UpdateSpeed(); }
    void OnDisable() override;

private:
    // This is 360 / 8, so it holds only for a wheel of eight equal sections and has to change
    // together with the number of positions.
    static constexpr float oneSectionAngle = 45;

    void AnimateOpen();
    Sequence GetPushElements();
    void UpdateReward();
    void FillRewardElements(const std::vector<RewardElementBalanceData>&);
    void UpdateTexts();
    void Reset();
    void ShowAdvRollPossibility(bool state);
    static void ShowErrorMessage(const std::string& term);

    void RollSafe();
    void Roll();
    Routine Spin();
    void TurnWheel(float degrees);
    void SetBlur(bool isBlur);
    void SetBlurInternal(bool isBlur);
    void UpdateSpeed();

    Routine ShowWinner();
    void Celebrate(const RewardElementBalanceData&);
    static void PlaySoundsByReward(const RewardElementBalanceData&);
    Routine ScrollToAdvRoulette();
    void AnimateClose();

    Ref<Canvas> canvasScaler;
    Ref<FadeGroup> canvasGroup;
    Ref<Image> background;
    Ref<Object> page, wheel, closeButton;
    Ref<Button> buttonStart;
    Ref<Text> adLeftCount, caption;
    Ref<PointerHelper> pointer;
    Ref<Particles> prizeBurst, confetti;
    std::vector<Ref<Object>> onlyAdElements, onlyFreeElements;
    std::vector<Ref<Image>> blurAble;
    std::vector<Ref<WheelElement>> wheelElements;
    Curve progressCurve{{0, 0}, {1, 1}};
    int roundsCount = 5;
    float spinDuration = 4;

    std::vector<RewardElementBalanceData> rewardElements;  // the rewards by their position on the wheel
    // AngleBeforeTarget takes the winner's number from here, so this must be filled before the
    // angle is asked for.
    LuckySpinRollData predefinedReward;
    bool isAdvTry = false, adViewDone = false, inCacheContext = false;
    float spinFraction = 0, spinAngle = 0, lastSpinAngle = 0, wheelSpeed = 0;
    Sequence activeSequence;
    Tween blurInternalCore, flick;

public:
    FIELDS(LuckySpinPopup, canvasScaler, canvasGroup, background, page, wheel, closeButton, buttonStart, adLeftCount,
           caption, pointer, prizeBurst, confetti, onlyAdElements, onlyFreeElements, blurAble, wheelElements,
           progressCurve, roundsCount, spinDuration)
    CALLS(HandleClose)
};
