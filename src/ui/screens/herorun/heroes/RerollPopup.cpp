#include "ui/screens/herorun/heroes/RerollPopup.h"

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "state/currencies/ResourceSettings.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/widgets/WidgetMoves.h"
#include "ui/widgets/buttons/ButtonWarning.h"

void GameSceneManager::OpenConfirmRerollPopup(const std::string& heroName, int price, Callback rerollCallback) {
    OpenPopup<RerollPopup>("RerollConfirm", [&](RerollPopup& popup) {
        if (rerollCallback) popup.OnReroll.Subscribe(std::move(rerollCallback));
        popup.OnClose.Subscribe([] { ClosePopupByName("RerollConfirm"); });
        popup.Build(heroName, price);
    });
}

void RerollPopup::OnCreate() {
    disposables += closeButton->onClick.Subscribe([this] { HandleClose(); });
    disposables += backgroundButton->onClick.Subscribe([this] { HandleClose(); });
    disposables += rerollButton->onClick.Subscribe([this] { HandleReroll(); });
}

void RerollPopup::Build(const std::string& heroName, int price) {
    buttonText->SetTerm(std::to_string(price));
    rerollButton->Owner().Find<ButtonWarning>()->SetIsWarning(Runtime::ResourceSettings().gems->Value() < float(price));
    preview->Build({.heroName = heroName, .showLevel = true});
}

void RerollPopup::HandleReroll() {
    if (isClosing) return;  // otherwise a second tap would pay the next price, which the player hasn't seen
    OnReroll.Raise();
    HandleClose();
}

void RerollPopup::HandleClose() {
    if (std::exchange(isClosing, true)) return;
    Engine::Tweens().Kill(*mainCanvasGroup);
    OpacityTo(*mainCanvasGroup, 0, 0.2f).OnComplete([this] { OnClose.Raise(); });
}
