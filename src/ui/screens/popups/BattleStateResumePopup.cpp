#include "ui/screens/popups/BattleStateResumePopup.h"

#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Popup.h"
#include "ui/widgets/WidgetMoves.h"

Tween BattleStateResumePopup::FadeTo(float opacity) {
    auto& canvasGroup = *Owner().Find<FadeGroup>();
    Engine::Tweens().Kill(canvasGroup);
    return OpacityTo(canvasGroup, opacity, 0.3f).Ease(Ease::InCirc);
}

void BattleStateResumePopup::OnCreate() {
    Owner().Find<FadeGroup>()->opacity = 0;
    FadeTo(1);
}

void BattleStateResumePopup::Answer(bool resume) {
    auto& popup = *Owner().Find<Popup>();
    if (popup.IsClosing()) return;
    popup.CloseAfter(FadeTo(0));
    if (callback) callback(resume);
}

void GameSceneManager::OpenLoadSavePopup(std::function<void(bool)> callback) {
    OpenPopup<BattleStateResumePopup>("ContinueGame",
                                      [&](BattleStateResumePopup& popup) { popup.SetCallback(std::move(callback)); });
}
