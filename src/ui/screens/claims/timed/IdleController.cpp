/*
 * Coordinates the two idle reward windows inside one popup: it brings one to the front, decides
 * which back button the popup uses, and plays the effects of claimed rewards for both. The windows
 * call back into it to switch, to close or to animate. It also closes the popup when the clock is
 * found to be unreliable.
 */
#include "ui/screens/claims/timed/IdleController.h"

#include "core/GameServices.h"
#include "core/time/TimeUtils.h"
#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "ui/screens/claims/ClaimParts.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Popup.h"
#include "ui/screens/popups/Refusal.h"
#include "ui/widgets/WidgetMoves.h"

void GameSceneManager::OpenIdlePopup() {
    OpenPopup<IdleController>("Idle");
}

void IdleController::OnStart() {
    // The flag is ignored, so the clock is checked on each lifecycle notification, whichever way
    // it goes.
    disposables += GameServices::Instance().applicationLifecycle->Subscribe([this](bool) { CheckCheater(); });
    GoIdle();
}

void IdleController::CheckCheater() {
    if (TimeUtils::isTimeTrusted()) return;
    Close();
    ShowRefusal(Engine::Terms().Find("idle.error.time"));
}

void IdleController::Close() {
    ClosePopupOf(*this);
}

void IdleController::GoIdle() {
    IdlePopup->Show();
    IdlePremiumPopup->Hide();
    Move(*IdlePopup, true);
    Move(*IdlePremiumPopup, false);
    clickToClose->SetActive(true);
    GiveEscapeTo(*IdlePopup->backButton);
}

// IdlePopup is moved but not hidden, so it stays active behind the premium window.
void IdleController::GoIdlePremium() {
    IdlePremiumPopup->Show();
    Move(*IdlePopup, false);
    Move(*IdlePremiumPopup, true);
    clickToClose->SetActive(true);
    GiveEscapeTo(*IdlePremiumPopup->backButton);
}

// The popup's close button follows the window in front: from the premium window it leads back to
// the idle one, and from there it closes the popup.
void IdleController::GiveEscapeTo(Button& back) {
    Owner().Find<Popup>()->closeButton = &back.Owner();
}

// A forward move slides from 0 to 70 and takes 0.3, the other from -70 to 0 and takes 0.6. A slide
// still running on the same rectangle is killed first, as the two would fight over its position.
void IdleController::Move(Component& window, bool forward) {
    constexpr float step = 70;
    auto& place = Rectangle::On(window.Owner());
    Engine::Tweens().Kill(place);
    SlideTo(place, 1, forward ? step : 0, forward ? 0.3f : 0.6f).From(forward ? 0 : -step);
}

void IdleController::VisualizeClaim(const SpawnedRewards& previews, const CommonRewardModel& bundle,
                                    std::function<void()> callback) {
    VisualizeClaimHelper::ShakeAndEmitResources(previews, bundle, lootReceive.Get(), flyingResourcesContainer.Get(),
                                                *this, std::move(callback));
}

void IdleController::VisualizeEmit(const SpawnedRewards& previews) {
    VisualizeClaimHelper::EmitResources(previews, lootReceive.Get(), flyingResourcesContainer.Get(), *this);
}
