/*
 * Offers a revive while a countdown runs, and reports the player's choice to the caller of Show().
 * An ad, gems, the skip button and the end of the countdown all finish in Close(), which fades the
 * popup out and then gives `afterAction` as the answer. `callback` doubles as the sign that an
 * answer is still due: once it is empty, input and further closing are ignored. `pauseCountDown`
 * holds the time while an ad or the shop is open, and `inputBlocked` swallows quick second
 * presses.
 */
#include "ui/screens/levelend/RevivePopup.h"

#include <algorithm>
#include <cmath>

#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/time/Scheduler.h"
#include "core/variables/FloatVariable.h"
#include "engine/Engine.h"
#include "engine/base/Number.h"
#include "engine/base/Time.h"
#include "meta/ads/AdvModule.h"
#include "meta/shop/ShopModule.h"
#include "settings/balance/AdvPlacement.h"
#include "settings/balance/ShopItemBalanceData.h"
#include "settings/schema/GameSettings.h"
#include "sound/SoundsManager.h"
#include "state/currencies/ResourceSettings.h"
#include "ui/screens/popups/Popup.h"
#include "ui/widgets/WidgetMoves.h"
#include "ui/widgets/buttons/ButtonWarning.h"

constexpr float countdownSeconds = 5, reviveFadeSeconds = 0.2f;

static void StopTicking() {
    // Uses Find() and a check because OnDisable() also comes here while a scene is being unloaded,
    // when the sounds may be gone.
    if (auto* sounds = SoundsManager::Find()) sounds->UI.StopTicking();
}

void RevivePopup::Show(const LevelCompleteData& fall, std::function<void(AfterLevelCompleteAction)> answer) {
    data = fall;
    callback = std::move(answer);
    // Ends a countdown left from an earlier Show() and makes the popup transparent for the fade.
    // It leaves `callback` alone, which has just been set.
    Dispose();
    UpdateButtons();
    // The time starts to run when the popup is fully visible, so the fade doesn't cost the player
    // any of the five seconds.
    OpacityTo(*mainCanvasGroup, 1, reviveFadeSeconds).OnComplete([this] {
        Runtime::SoundsManager().UI.PlayJingleDefeat();
        Run(CountDown());
    });
}

void RevivePopup::Dispose() {
    EndRoutines();
    mainCanvasGroup->opacity = 0;
    pauseCountDown = inputBlocked = false;
}

// A button that isn't offered is hidden without sound or movement. The callers' delays let the ad
// button punch 0.2 s before the gem button.
static void Offer(Object& button, bool isOffered, float delay) {
    button.SetActive(isOffered);
    if (!isOffered) return;
    Runtime::SoundsManager().UI.PlayUIElementAppear();
    PunchScale(button, glm::vec3(0.05f), 0.2f).Ease(Ease::OutBack).Delay(delay);
}

void RevivePopup::SetCanAdRevive(bool can) {
    Offer(*advReviveButton, can, 0.3f);
}

void RevivePopup::SetCanGemRevive(bool can) {
    Offer(*gemReviveButton, can, 0.5f);
}

void RevivePopup::UpdateButtons() {
    // A free revive uses the gem button, without the currency icon and with another text for the
    // price. `isGemReviveAllowed` must therefore be true for a free revive as well.
    SetCanAdRevive(data.isAdReviveAllowed && !data.isFreeRevive);
    SetCanGemRevive(data.isGemReviveAllowed);
    if (data.isFreeRevive) {
        gemReviveButtonCurrencyIcon->Hide();
        gemRevivePrice->SetTerm(freeLocalizeKey.key);
    } else {
        gemReviveButtonCurrencyIcon->Show();
        gemRevivePrice->SetText(std::to_string(Runtime::GameSettings().data.revivePrice));
    }
    // Pressing Return must not spend gems.
    Owner().Find<Popup>()->mainButton = data.isFreeRevive ? gemReviveButton : nullptr;
    gemReviveButton->Find<ButtonWarning>()->SetIsWarning(!data.isFreeRevive && !CanBuyRevive());
}

// ---- the countdown

/// Calls HandleSkip() when the time is over, but never while an ad or the shop is open: `pauseCountDown` is true then,
/// even if the player has opened them in the very last frame.
Routine RevivePopup::CountDown() {
    Runtime::SoundsManager().UI.PlayTicking();
    // Checking the pause here too keeps the loop going when the time has run out in the frame in
    // which an ad was opened.
    for (float left = countdownSeconds; left > 0 || pauseCountDown;) {
        if (!pauseCountDown && !isAway) left -= Engine::Time().RealDelta();
        SetProgress((countdownSeconds - left) / countdownSeconds);
        co_await NextFrame();
    }
    HandleSkip();
}

void RevivePopup::SetProgress(float fraction) {
    // The last frame usually goes past the end: 0.01 s too much would give 1.002.
    fraction = std::clamp(fraction, 0.f, 1.f);
    // Rounds up, so with 3.2 s left the label shows 4, and 0 appears when the time is over.
    int seconds = int(std::ceil(countdownSeconds * (1 - fraction)));
    // `lastSecondsLeft` is empty at the very first call, so the starting number comes without a
    // sound.
    if (lastSecondsLeft && seconds != *lastSecondsLeft) {
        Runtime::SoundsManager().UI.PlayTimerChange();
        PunchScale(reviveSecondsLeft->Owner(), glm::vec3(0.1f), 0.3f).Ease(Ease::OutBack);
    }
    lastSecondsLeft = seconds;
    reviveSecondsLeft->SetValue(std::to_string(seconds));
    progressor->amount = fraction;
}

// ---- the player's choice

void RevivePopup::BlockInput() {
    inputBlocked = true;
    // Runs on unscaled time, so the input comes back after half a second even if the game's time
    // stands still.
    disposables += Scheduler::AfterGameTime([this] { inputBlocked = false; }, 0.5f, /*unscaled=*/true);
}

/// Shows the ad that pays for a revive. If the player closes it early, the hero isn't revived.
void RevivePopup::HandleAdvReviveIntent() {
    if (!TakesInput()) return;
    BlockInput();
    pauseCountDown = true;
    StopTicking();
    GameServices::Ads().Show(NameOf(AdvPlacement::revive), [self = Ref<RevivePopup>(this)](bool isWatched) {
        // Closing the ad early answers `collect`, which the caller can tell from `skipRevive`, the
        // answer when the offer is declined or runs out.
        if (self) self->CloseWith(isWatched ? AfterLevelCompleteAction::adRevive : AfterLevelCompleteAction::collect);
    });
}

void RevivePopup::HandleGemReviveIntent() {
    if (!TakesInput()) return;
    BlockInput();
    StopTicking();
    data.isFreeRevive ? FreeRevive() : GemRevive();
}

int RevivePopup::GetGemsDelta() {
    // With 30 gems and a price of 50 this is -20, and GemRevive() then asks the shop for 20.
    return WrappingDifference(ToInt(Runtime::ResourceSettings().gems->Value()),
                              Runtime::GameSettings().data.revivePrice);
}

/// Pays for a revive with gems. If the player has too few, the countdown waits while the player buys some.
void RevivePopup::GemRevive() {
    if (CanBuyRevive()) return BuyReviveGem();
    pauseCountDown = true;
    GameServices::Shop().OpenShopOrigin = OpenShopOrigin::revive;
    GameSceneManager::OpenInsufficentPopup(ShopItemType::Gems, -GetGemsDelta(), [self = Ref<RevivePopup>(this)] {
        if (!self) return;
        // Lifted before the check: if the player still has too few gems, the countdown goes on
        // from where it stopped.
        self->pauseCountDown = false;
        if (CanBuyRevive()) self->BuyReviveGem();
    });
}

void RevivePopup::HandleSkip() {
    // `afterAction` still has its initial value here, so the caller hears `skipRevive`.
    if (!pauseCountDown) Close();
}

void RevivePopup::CloseWith(AfterLevelCompleteAction action) {
    afterAction = action;
    Close();
}

void RevivePopup::Close() {
    // The answer has already been taken by an earlier call.
    if (!callback) return;
    EndRoutines();
    StopTicking();
    // An unfinished fade-in would work against the fade-out, and on completion start the countdown
    // in a closing popup.
    Engine::Tweens().Kill(*mainCanvasGroup);
    Owner().Find<Popup>()->CloseAfter(OpacityTo(*mainCanvasGroup, 0, reviveFadeSeconds),
                                      [answer = std::exchange(callback, {}), action = afterAction] { answer(action); });
}

void RevivePopup::OnDisable() {
    if (callback) StopTicking();  // the scene is unloaded before the player has answered
}
