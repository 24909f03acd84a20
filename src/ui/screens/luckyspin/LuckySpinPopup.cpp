/*
 * Opens the wheel popup, spins it once for free and may then offer a second wheel for an ad.
 * RollIntent() leads through Roll() and Spin() to ShowWinner(), which either slides in the ad
 * wheel or closes. The prize is drawn before the wheel moves, and the animation merely leads up to
 * it. `isAdvTry` tells which wheel is in use, and `adViewDone` ends the offers after the ad spin.
 */
#include "ui/screens/luckyspin/LuckySpinPopup.h"

#include <algorithm>
#include <cmath>

#include "abilities/AbilityTexts.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/flow/Moves.h"
#include "engine/text/Terms.h"
#include "engine/world/Scenes.h"
#include "meta/ads/AdvModule.h"
#include "settings/catalogue/Ability.h"
#include "sound/SoundsManager.h"
#include "state/currencies/IRewardData.h"
#include "ui/screens/luckyspin/LuckySpinPrize.h"
#include "ui/screens/popups/PaintAhead.h"
#include "ui/screens/popups/Popup.h"
#include "ui/widgets/buttons/ButtonIcon.h"
#include "ui/widgets/buttons/ButtonType.h"

constexpr const char* spinPlacement = "luckySpin";

// ---- opening

/// Throws if the popup can't open, since `onClose` would never be called then.
void GameSceneManager::OpenLuckySpinPopup(Callback onClose) {
    if (!CanOpenPopup(LuckySpinPopup::scene)) throw Error("the lucky spin is open already");
    try {
        bool isOpen = false;
        PopupManager::OpenPopup<LuckySpinPopup>(LuckySpinPopup::scene, [&](LuckySpinPopup& popup) {
            popup.onClose = onClose;
            // Shows that the popup was really created. The lambda refers to local variables, so it
            // must run before OpenPopup() returns.
            isOpen = true;
        });
        if (!isOpen) throw Error("the lucky spin didn't open");
    } catch (...) {
        // Clears away a popup that got only halfway, so that it doesn't stand in the way of the
        // next attempt.
        ClosePopupByName(LuckySpinPopup::scene);
        throw;
    }
}

void LuckySpinPopup::InCacheContext() {
    // Has to be set before OnStart(), which then skips Init() and its opening animation.
    inCacheContext = true;
}

Routine LuckySpinPopup::PaintAhead() {
    // The leading :: is needed, since the method hides the free function of the same name.
    return ::PaintAhead(*page, *canvasScaler);
}

void LuckySpinPopup::OnCreate() {
    disposables += buttonStart->onClick.Subscribe([this] { RollIntent(); });
    pointer->wheelSpeed = [this] { return GetSpeed(); };
}

void LuckySpinPopup::OnStart() {
    if (!inCacheContext) Init();
}

void LuckySpinPopup::Init() {
    // Must precede UpdateReward(), which chooses the wheel by `isAdvTry`; this sets it back to the
    // free one.
    Dispose();
    page->SetLocalPosition(glm::vec3(0));
    AnimateOpen();
    UpdateReward();
    UpdateTexts();
}

void LuckySpinPopup::Dispose() {
    isAdvTry = adViewDone = false;
    Reset();
}

void LuckySpinPopup::AnimateOpen() {
    // Finishes an earlier sequence before the opacity is set to 0, since finishing it afterwards
    // could make the popup visible at once.
    activeSequence.Complete();
    canvasGroup->opacity = 0;
    background->colour.a = 1;
    activeSequence = Sequence(*this)
                         .Append(TweenTo(*canvasGroup, canvasGroup->opacity, 1, 0.3f))
                         .Append(GetPushElements())
                         .Append(PunchScale(buttonStart->Owner(), glm::vec3(0.05f), 0.2f).Ease(Ease::InOutCirc));
}

/// Enlarges the prizes one after the other, once around the wheel.
Sequence LuckySpinPopup::GetPushElements() {
    Sequence wave(*this);
    for (auto& element : wheelElements) {
        element->Reset();
        // A punch that was cut short may have left another scale.
        element->Owner().SetLocalScale(glm::vec3(1));
        // Of eight prizes, the one with index 2 starts at 2 / 8 = 0.25 s, and the last at 0.875 s.
        wave.Insert(float(element->index) / float(wheelElements.size()),
                    PunchScale(element->Owner(), glm::vec3(0.1f), 0.3f));
    }
    wave.Ease(Ease::InOutSine);
    return wave;
}

void LuckySpinPopup::UpdateReward() {
    // Kept as a member because Roll() passes the same list to PlayRoll(), so the draw is made from
    // the prizes on show.
    rewardElements = GameServices::LuckySpin().GetRewards(isAdvTry);
    FillRewardElements(rewardElements);
}

void LuckySpinPopup::FillRewardElements(const std::vector<RewardElementBalanceData>& rewards) {
    // Prizes beyond the places on the wheel aren't shown, and places without a prize keep their
    // contents.
    for (std::size_t i = 0; i < std::min(rewards.size(), wheelElements.size()); ++i) {
        auto [icon, amount] = LuckySpinPrize::GetIconAndCount(rewards[i]);
        // A prize without an amount is shown as 1.
        wheelElements[i]->Fill(icon, std::to_string(std::max(amount, 1)), rewards[i].quality);
        wheelElements[i]->Reset();
    }
}

void LuckySpinPopup::UpdateTexts() {
    int left = GameServices::Ads().CanShowCountIgnoreAdAvailable(spinPlacement);
    adLeftCount->SetTerm("luckyspin.remainingtoday", {std::to_string(left)});
}

void LuckySpinPopup::Reset() {
    buttonStart->interactable = true;
    buttonStart->Owner().Find<FadeGroup>()->opacity = 1;
    ShowAdvRollPossibility(false);
    for (auto& element : wheelElements) element->Reset();
    // Zeroed before TurnWheel(), which would otherwise see the wheel jump to another slice, click
    // and knock the pointer.
    spinFraction = spinAngle = lastSpinAngle = 0;
    TurnWheel(0);
}

void LuckySpinPopup::ShowAdvRollPossibility(bool state) {
    for (auto& object : onlyAdElements) object->SetActive(state);
    for (auto& object : onlyFreeElements) object->SetActive(!state);
    buttonStart->Owner().Find<ButtonType>()->SetType(state ? ButtonTypeInternal::Advert : ButtonTypeInternal::Action);
    auto& sign = *buttonStart->Owner().Find<ButtonIcon>();
    state ? sign.Show() : sign.Hide();
    adLeftCount->Owner().SetActive(state);
    caption->SetTerm(state ? "luckyspin.again" : "luckyspin.free");
}

// ---- spinning

void LuckySpinPopup::RollIntent() {
    // The first spin is free and needs no ad.
    if (!isAdvTry) return RollSafe();
    if (!GameServices::Ads().CanShow(spinPlacement).Value()) return ShowErrorMessage("shop.error.noad");
    GameServices::Ads().Show(spinPlacement, [self = Ref<LuckySpinPopup>(this)](bool isWatched) {
        // If the ad is closed early nothing changes, and the button can be pressed again.
        if (!self || !isWatched) return;
        self->adViewDone = true;
        self->RollSafe();
    });
}

void LuckySpinPopup::ShowErrorMessage(const std::string& term) {
    GameSceneManager::ShowGlobalMessage(Engine::Terms().Find(term), 2);
}

void LuckySpinPopup::RollSafe() {
    try {
        Roll();
    } catch (...) {
        Log::Caught("spinning the lucky wheel");
        // Roll() has hidden the close button by the time the draw can fail, so the player would be
        // stuck. Closing also makes sure that `onClose` is still called.
        AnimateClose();
    }
}

void LuckySpinPopup::Roll() {
    Runtime::SoundsManager().UI.PlayRouletteSpin();
    buttonStart->interactable = false;
    buttonStart->Owner().Find<FadeGroup>()->opacity = 0;
    closeButton->SetActive(false);
    adLeftCount->Owner().SetActive(false);
    caption->SetTerm("luckyspin.goodluck");
    // The button is already disabled here, so a second press can't draw another prize.
    predefinedReward = GameServices::LuckySpin().PlayRoll(rewardElements, isAdvTry);
    Run(Spin());
}

Routine LuckySpinPopup::Spin() {
    // With 90 degrees to the prize and five rounds the target is -(90 + 1800) = -1890.
    const float target = -(AngleBeforeTarget() + 360 * float(roundsCount));
    spinFraction = 0;
    // The fraction rises evenly; `progressCurve` gives the spin its acceleration and slowing down.
    Tween turning = TweenTo(*this, spinFraction, 1, spinDuration).Ease(Ease::Linear).OnUpdate([this, target] {
        TurnWheel(target * progressCurve(spinFraction));
    });
    for (auto& element : wheelElements) element->Reset();
    SetBlur(true);
    // The prizes become sharp again one second before the wheel stops.
    co_await RealSeconds(spinDuration - 1);
    SetBlur(false);
    // From here on the next wheel is the one for an ad. The current roll isn't affected, as
    // PlayRoll() has already received the old value.
    isAdvTry = true;
    co_await turning;
    co_await ShowWinner();
}

/// Turns the wheel. Each peg that passes the pointer clicks and knocks it aside.
void LuckySpinPopup::TurnWheel(float degrees) {
    auto slice = [](float angle) { return std::round(angle / oneSectionAngle); };
    // With sections of 45 degrees, going from -20 to -25 changes the rounded value from 0 to -1
    // and clicks. A step across several slices in one frame clicks once.
    if (slice(degrees) != slice(spinAngle)) {
        auto& needle = Rectangle::On(pointer->Owner());
        // Ends the previous knock, so that two tweens don't pull at the needle.
        flick.Kill();
        flick = TweenTo(needle, needle.motion.turn, 0, 0.35f).From(26).Ease(Ease::OutBack);
        Runtime::SoundsManager().PlaySoundByName("RoulettePeg");
    }
    // Updated after the comparison, which needs the previous angle.
    spinAngle = degrees;
    wheel->SetLocalRotation(FromAngles({0, 0, degrees}));
}

void LuckySpinPopup::SetBlur(bool isBlur) {
    for (auto& element : wheelElements) element->SetBlur(isBlur, false);
    SetBlurInternal(isBlur);
}

void LuckySpinPopup::SetBlurInternal(bool isBlur) {
    constexpr float most = 0.03f;
    // A blur still fading in would otherwise fight with the one fading out over the same images.
    blurInternalCore.Kill();
    blurInternalCore = TweenBetween(*this, isBlur ? 0 : most, isBlur ? most : 0, 0.3f, [this](float now) {
        for (auto& image : blurAble) WheelElement::Blur(*image, now);
    });
}

void LuckySpinPopup::UpdateSpeed() {
    // The turn since the previous call, divided by the rounds: from -100 to -130 with five rounds
    // gives 30 / 5 = 6. The value is per call, not per second, and a spin without rounds divides
    // by 1.
    wheelSpeed = std::abs(spinAngle - std::exchange(lastSpinAngle, spinAngle)) / float(std::max(roundsCount, 1));
}

// ---- the prize

Routine LuckySpinPopup::ShowWinner() {
    for (auto& element : wheelElements)
        if (element->index == predefinedReward.winnerNumber) element->SetSelected(true, false);
    Celebrate(predefinedReward.winnerReward);
    PlaySoundsByReward(predefinedReward.winnerReward);
    // Asked before the pause, so the decision below rests on the state at the moment of winning.
    bool canShow = GameServices::Ads().CanShow(spinPlacement, true).Value();
    co_await RealSeconds(1);
    // The ad wheel is offered once: after its spin `adViewDone` is true and the popup closes.
    if (canShow && !adViewDone && GameServices::LuckySpin().HasWheel(true))
        co_await ScrollToAdvRoulette();
    else
        HandleClose();
}

void LuckySpinPopup::Celebrate(const RewardElementBalanceData& reward) {
    auto [icon, amount] = LuckySpinPrize::GetIconAndCount(reward);
    // An ability named in the reward is described in words; other prizes are given by name and
    // amount.
    if (auto ability = LuckySpinPrize::AbilityOf(reward); ability && !reward.ability.empty())
        caption->SetValue(GetAbilityDescription(ability->id));
    else
        caption->SetTerm("luckyspin.won", {LuckySpinPrize::NameOf(reward), std::to_string(std::max(amount, 1))});
    ScaleTo(caption->Owner(), 1, 0.35f).From(glm::vec3(0.4f)).Ease(Ease::OutBack);
    confetti->Play();
    prizeBurst->icons = {icon};
    // Without an icon there is nothing to scatter, so just the confetti plays.
    if (icon) prizeBurst->Play();
}

void LuckySpinPopup::PlaySoundsByReward(const RewardElementBalanceData& reward) {
    // Later lines win: a reward of gems and coins sounds like coins, and receipts come before
    // everything else. The type stays empty if none of these fits.
    std::optional<RewardType> type;
    if (reward.hardCount != 0) type = RewardType::Gems;
    if (reward.keysCount != 0) type = RewardType::Keys;
    if (reward.softCount != 0) type = RewardType::Coins;
    if (reward.scrolls) type = RewardType::Receipts;
    Runtime::SoundsManager().UI.PlayRouletteReward(type);
}

Routine LuckySpinPopup::ScrollToAdvRoulette() {
    // More than the width of the reference canvas, so that the page is fully out of view while its
    // contents change.
    const glm::vec3 aside{Canvas::reference.x * 1.2f, 0, 0};
    Runtime::SoundsManager().UI.PlayRouletteSpinNext();
    co_await MoveLocalTo(*page, -aside, 0.3f).Ease(Ease::InCirc);
    UpdateReward();
    UpdateTexts();
    // Must come before the next line, since Reset() switches back to the look of the free spin.
    Reset();
    ShowAdvRollPossibility(true);
    activeSequence = GetPushElements();
    MoveLocalTo(*page, glm::vec3(0), 0.3f).From(aside).Ease(Ease::OutCirc);
}

// ---- closing

void LuckySpinPopup::AnimateClose() {
    auto& popup = *Owner().Find<Popup>();
    // The popup may be told to close twice, for example by the player and by a failed roll.
    if (popup.IsClosing()) return;
    activeSequence.Complete();
    // `onClose` is taken out of the member, so it can't be called again by a later closing.
    popup.CloseAfter(TweenTo(*canvasGroup, canvasGroup->opacity, 0, 0.3f), std::exchange(onClose, {}));
}

/// Ends all animations: the popup is kept for its next use, and they would go on while it is hidden.
void LuckySpinPopup::OnDisable() {
    Engine::Tweens().Kill(*this);
    // The sliding of the page belongs to the page and not to this component, so it has to be ended
    // separately.
    if (page) Engine::Tweens().Kill(*page);
}
