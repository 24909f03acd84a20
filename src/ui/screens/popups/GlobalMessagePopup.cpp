/*
 * Shows a message that closes by itself. ShowGlobalMessage opens the scene and calls Show, whose
 * sequence ends in AnimateClose, which fades the text and closes the scene.
 */
#include "ui/screens/popups/GlobalMessagePopup.h"

#include <algorithm>

#include "core/GameSceneManager.h"
#include "engine/flow/Sequence.h"
#include "engine/world/Scenes.h"
#include "ui/screens/popups/OpenPopup.h"

void GlobalMessagePopup::Show(const std::string& text, float duration) {
    standstill.emplace();
    mainText->SetValue(text);
    auto place = [this] { return groupRect->Position().y; };
    auto setPlace = [this](float y) { groupRect->SetPosition({groupRect->Position().x, y}); };
    // Closing starts early enough for the fade to fit: with a duration of 2 and d2 of 0.3, at 1.7
    // seconds. A very short duration still leaves d1 for fading in.
    Sequence(*this)
        .Append(TweenTo(*group, group->opacity, 1, d1).From(0))
        .Join(TweenTo(*groupRect, place, setPlace, place(), std::clamp(duration - d2, 0.f, 3.f))
                  .From(place() - 100)
                  .Ease(Ease::OutCirc))
        .CallAt(std::max(d1, duration - d2), [this] { AnimateClose(); });
}

void GlobalMessagePopup::AnimateClose() {
    TweenTo(*group, group->opacity, 0, d2).OnComplete([scene = Owner().InScene()->Name()] {
        GameSceneManager::ClosePopupByName(scene);
    });
}

void GameSceneManager::ShowGlobalMessage(const std::string& message, float duration, float /*delay*/) {
    // An earlier message must go first, since a scene that is still open isn't loaded again.
    ClosePopupByName("GlobalMessage");
    OpenPopup<GlobalMessagePopup>("GlobalMessage", [&](GlobalMessagePopup& popup) { popup.Show(message, duration); });
}
