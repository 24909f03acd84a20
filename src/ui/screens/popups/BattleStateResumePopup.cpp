/*
 * Fades the popup in when it is created. An answer blocks further touches, starts the fade that
 * closes the popup, and then passes the choice to the callback.
 */
#include "ui/screens/popups/BattleStateResumePopup.h"

#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Popup.h"
#include "ui/widgets/WidgetMoves.h"

Tween BattleStateResumePopup::FadeTo(float opacity) {
    auto& canvasGroup = *Owner().Find<FadeGroup>();
    // Stops a fade still running, so that two don't drive the same opacity.
    Engine::Tweens().Kill(canvasGroup);
    return OpacityTo(canvasGroup, opacity, 0.3f).Ease(Ease::InCirc);
}

void BattleStateResumePopup::OnCreate() {
    Owner().Find<FadeGroup>()->opacity = 0;
    ShowOpen();
}

void BattleStateResumePopup::ShowOpen() {
    FadeTo(1);
}

void BattleStateResumePopup::ShowClose() {
    auto& popup = *Owner().Find<Popup>();
    if (!popup.IsClosing()) popup.CloseAfter(FadeTo(0));
}

void BattleStateResumePopup::BlockInput() {
    Owner().Find<FadeGroup>()->hits = false;
}

void BattleStateResumePopup::AfterChoose() {
    BlockInput();
    ShowClose();
}

void BattleStateResumePopup::Answer(bool resume) {
    // Must come before AfterChoose, which starts the closing; a second answer is dropped here.
    if (Owner().Find<Popup>()->IsClosing()) return;
    AfterChoose();
    if (callback) callback(resume);
}

void GameSceneManager::OpenLoadSavePopup(std::function<void(bool)> callback) {
    // StartUpPopups.cpp queues the saved battle under this same scene name, by which the queue
    // notices that the popup has closed.
    OpenPopup<BattleStateResumePopup>("ContinueGame",
                                      [&](BattleStateResumePopup& popup) { popup.SetCallback(std::move(callback)); });
}
