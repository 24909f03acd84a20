#include "ui/screens/levelend/RevivePopup.h"

#include <algorithm>
#include <cmath>

#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/variables/FloatVariable.h"
#include "engine/Engine.h"
#include "engine/base/Number.h"
#include "engine/base/Time.h"
#include "engine/flow/Moves.h"
#include "engine/text/Terms.h"
#include "meta/ads/AdvModule.h"
#include "settings/balance/ShopItemBalanceData.h"
#include "settings/schema/GameSettings.h"
#include "sound/SoundsManager.h"
#include "state/currencies/ResourceSettings.h"
#include "ui/screens/popups/Popup.h"

constexpr float countdownSeconds = 5;

void RevivePopup::Show(const LevelCompleteData& data, std::function<void(AfterLevelCompleteAction)> answer) {
    callback = std::move(answer);
    isFreeRevive = data.isFreeRevive;
    ShowPrice(isFreeRevive);
    gemReviveButton->SetActive(data.isGemReviveAllowed);
    advReviveButton->SetActive(data.isAdReviveAllowed && !isFreeRevive);
    PunchScale(*gemReviveButton, glm::vec3(0.05f), 0.2f).Delay(0.5f);
    Runtime::SoundsManager().UI.PlayJingleDefeat();
    Runtime::SoundsManager().UI.PlayTicking();
    Run(CountDown());
}

void RevivePopup::ShowPrice(bool isFree) {
    gemReviveButtonCurrencyIcon->SetActive(!isFree);
    gemRevivePrice->SetValue(isFree ? Engine::Terms().Find("levelend.free")
                                    : std::to_string(Runtime::GameSettings().data.revivePrice));
}

// ---- the countdown

Routine RevivePopup::CountDown() {
    for (float left = countdownSeconds; left > 0; left -= pauseCountDown ? 0 : Engine::Time().RealDelta()) {
        SetProgress((countdownSeconds - left) / countdownSeconds);
        co_await NextFrame();
    }
    SetProgress(1);
    HandleSkip();
}

void RevivePopup::SetProgress(float part) {
    int seconds = int(std::ceil(countdownSeconds * (1 - part)));
    if (lastSecondsLeft && seconds != lastSecondsLeft) {
        Runtime::SoundsManager().UI.PlayTimerChange();
        PunchScale(reviveSecondsLeft->Owner(), glm::vec3(0.1f), 0.3f);
    }
    lastSecondsLeft = seconds;
    reviveSecondsLeft->SetValue(std::to_string(seconds));
    progressor->amount = part;
}

// ---- the choice

/// Who closes the ad early has given up.
void RevivePopup::HandleAdvReviveIntent() {
    if (!callback || std::exchange(pauseCountDown, true)) return;
    GameServices::Instance().advModule->Show(
        NameOf(AdvPlacement::revive), [self = Ref<RevivePopup>(this)](bool isWatched) {
            if (self) self->Close(isWatched ? AfterLevelCompleteAction::adRevive : AfterLevelCompleteAction::collect);
        });
}

int RevivePopup::GetGemsDelta() {
    return ToInt(Runtime::ResourceSettings().gems->Value()) - Runtime::GameSettings().data.revivePrice;
}

/// The gems are taken by whoever asked. Time goes on running for those who have too few.
void RevivePopup::HandleGemReviveIntent() {
    if (pauseCountDown) return;  // keys reach the popup below an ad
    int delta = isFreeRevive ? 0 : GetGemsDelta();
    if (delta >= 0) return Close(AfterLevelCompleteAction::revive);
    PunchScale(*gemReviveButton, {0.08f, 0, 0}, 0.3f);
    GameSceneManager::OpenInsufficentPopup(ShopItemType::Gems, -delta, [] {});
}

void RevivePopup::Close(AfterLevelCompleteAction action) {
    if (!callback) return;
    EndRoutines();
    Runtime::SoundsManager().UI.StopTicking();
    Owner().Find<Popup>()->Close([answer = std::exchange(callback, {}), action] { answer(action); });
}
