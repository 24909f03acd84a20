#include "ui/screens/popups/Popup.h"

#include "core/GameSceneManager.h"
#include "engine/Engine.h"
#include "engine/flow/Moves.h"
#include "engine/sound/Sounds.h"
#include "engine/ui/Visual.h"
#include "engine/world/Scenes.h"

constexpr float fadeSeconds = 0.2f;

void Popup::OnCreate() {
    Engine::Sounds().Post("PopupOpen");
    Engine::Sounds().SetState("STATE_window_overlay", "STATE_window_overlay_on");  // the music steps back
    auto& all = *Owner().Find<FadeGroup>();
    TweenTo(all, all.opacity, 1, fadeSeconds).From(0);
    if (window) ScaleTo(*window, 1, 0.3f).From(glm::vec3(0.75f)).Ease(Ease::OutBack);
}

void Popup::OnDestroy() {
    Engine::Sounds().SetState("STATE_window_overlay", "STATE_window_overlay_off");
}

void Popup::Close(std::function<void()> after) {
    if (std::exchange(isClosing, true)) return;
    Engine::Sounds().Post("PopupClose");
    auto& all = *Owner().Find<FadeGroup>();
    all.hits = false;
    Engine::Tweens().Kill(all);
    TweenTo(all, all.opacity, 0, fadeSeconds).OnComplete([scene = Owner().InScene()->Name(), after = std::move(after)] {
        GameSceneManager::ClosePopupByName(scene);
        if (after) after();
    });
}
