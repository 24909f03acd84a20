#include "engine/ui/controls/Button.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/ui/Visual.h"

void Button::Click() {
    (interactable ? onClick : onRefused).Raise();
}

void Button::OnEnable() {
    wakesAt = Engine::Time().Real() + sleep;
}

bool Button::IsAsleep() const {
    return Engine::Time().Real() < wakesAt;
}

void Button::OnPointerClick(PointerEvent&) {
    if (!wasAsleep) Click();
}

void Button::OnPointerDown(PointerEvent&) {
    wasAsleep = IsAsleep();
    if (interactable && !wasAsleep) {
        isDown = true;
        pressed = std::max(pressed, 0.6f);  // starts above 0, so that the press is visible in this frame
        speed = 0;
    } else {
        refusing = 1;
    }
    Show();
}

void Button::OnPointerUp(PointerEvent&) {
    isDown = false;
}

/// Moves the button: quickly down without swinging, and up like a spring. While it is asleep, it stays down, and deeper
/// than a finger presses it, so that it springs up when it can be used. With a `sleep` and an EffectGroup, it is also
/// pale at first, and its colour returns until then: all grey, it would look as if the player couldn't pay. The colour
/// of a button that isn't interactable belongs to its screen.
void Button::OnFrame() {
    constexpr float depthOfSleep = 2;
    const bool isAsleep = IsAsleep();
    if (!isDown && !isAsleep && pressed == 0 && speed == 0 && refusing == 0) return;
    float time = std::min(Engine::Time().RealDelta(), 1 / 30.f);
    refusing = std::max(refusing - 3 * time, 0.f);
    if (isAsleep) {
        pressed = depthOfSleep;
        speed = 0;
    } else if (isDown) {
        pressed += (1 - pressed) * std::min(time * 30, 1.f);
    } else {
        speed += (-900 * pressed - 26 * speed) * time;
        pressed += speed * time;
        if (std::abs(pressed) < 0.01f && std::abs(speed) < 0.2f) pressed = speed = 0;
    }
    Show();
}

void Button::Show() const {
    if (auto* look = sleep > 0 && interactable ? Owner().Find<EffectGroup>() : nullptr) {
        float left = float(wakesAt - Engine::Time().Real()) / sleep;
        look->saturation = 1 - 0.5f * std::clamp(left, 0.f, 1.f);
    }
    if (!shrinksWhenPressed) return;
    float aside = 12 * refusing * std::sin(20 * refusing);
    Rectangle::On(Owner()).motion = {{aside, -6 * pressed}, {1 - 0.05f * pressed, 1 - 0.09f * pressed}};
}

void Button::OnDisable() {
    isDown = false;
    pressed = speed = refusing = 0;
    wakesAt = 0;  // gives the colour back
    Show();
}
