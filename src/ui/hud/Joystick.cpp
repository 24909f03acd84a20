/*
 * Moves and fades the on-screen joystick as the player's steering events come in. UpdateDirection
 * compares each event with the stored direction and isTouched: a new touch brings the ring to the
 * finger, further ones move the knob through Follow, and a release sends everything back to the
 * place noted in OnStart. Fades share currentAlphaTween, so each one stops the one before.
 */
#include "ui/hud/Joystick.h"

#include "battle/actors/hero/PlayerInput.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/flow/Moves.h"
#include "engine/flow/Sequence.h"
#include "engine/world/Scenes.h"
#include "ui/widgets/layouts/CanvasPositioningExt.h"

void Joystick::OnStart() {
    canvas = Owner().FindInParents<Canvas>();
    // Both lengths are diagonals. A ring of 200 by 200 and a knob of 80 by 80 give about 141.4 -
    // 59.5 = 81.9.
    maxInnerFromCenter = 0.5f * glm::length(outline->Size()) - glm::length(inner->Size()) / 1.9f;
    initialPosition = Rectangle::On(Owner()).Position();
    canvasGroup->opacity = fadeInitialValue;
    disposables += Runtime::EventService().Game.PlayerInputDirectionChanged.Subscribe(
        [this](const PlayerDirectionEventData& steering) { UpdateDirection(steering); });
}

void Joystick::Allow(bool on) {
    if (auto* joystick = Engine::Scenes().FindFirst<Joystick>()) joystick->SetDisabled(!on);
}

void Joystick::SetDisabled(bool off) {
    disabled = off;
    // A fade still running would go on changing the opacity that is set next.
    currentAlphaTween.Kill();
    canvasGroup->opacity = off ? 0 : fadeInitialValue;
    if (off) SetDirection({0, 0});
}

void Joystick::UpdateDirection(const PlayerDirectionEventData& steering) {
    // While time nearly stands still, events are dropped whole, so even a release leaves isTouched
    // as it was.
    if (disabled || std::abs(Engine::Time().scale) < 0.05f) return;
    glm::vec2 change = steering.direction - direction;
    if (glm::dot(change, change) < 1e-10f && steering.isTouched == isTouched) return;
    if (steering.isTouched) {
        if (!std::exchange(isTouched, true)) {
            FadeIn();
            auto place = CanvasPositioningExt::ScreenToCanvasPosition(*canvas, steering.origin);
            Owner().SetLocalPosition({place, 0});
        }
        // The drag comes in pixels, the knob moves in canvas units: 90 pixels at a scale factor of
        // 1.5 are 60 units.
        Follow(steering.direction / canvas->ScaleFactor());
    } else if (std::exchange(isTouched, false)) {
        FadeOut();
        SetPositionToDefault();
    }
    SetDirection(steering.direction);
}

void Joystick::Follow(glm::vec2 drag) {
    float length = glm::length(drag);
    // Beyond the limit the knob keeps its direction but not its distance: with a limit of 50, a
    // drag of (60, 80) becomes (30, 40). The gradient takes the full drag.
    inner->SetPosition(length > maxInnerFromCenter ? drag * (maxInnerFromCenter / length) : drag);
    innerGradient->SetPosition(drag);
}

void Joystick::FadeIn() {
    currentAlphaTween.Kill();
    currentAlphaTween = TweenTo(*canvasGroup, canvasGroup->opacity, 1, 0.3f);
    auto& knob = inner->Owner();
    Sequence(*this).Append(ScaleTo(knob, 1.1f, 0.2f)).Append(ScaleTo(knob, 1, 0.1f));
}

void Joystick::FadeOut() {
    currentAlphaTween.Kill();
    currentAlphaTween = TweenTo(*canvasGroup, canvasGroup->opacity, fadeInitialValue, 0.24f);
}

void Joystick::SetPositionToDefault() {
    Rectangle::On(Owner()).SetPosition(initialPosition);
    inner->SetPosition({0, 0});
    innerGradient->SetPosition({0, 0});
}
