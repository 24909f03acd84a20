#include "engine/ui/controls/Button.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Time.h"

void Button::Click() {
    if (!interactable) return;
    onClick.Raise();
}

void Button::OnPointerDown(PointerEvent&) {
    if (!interactable) return;
    isDown = true;
    pressed = std::max(pressed, 0.6f);  // already seen in this frame's picture
    speed = 0;
    Show();
}

void Button::OnPointerUp(PointerEvent&) {
    isDown = false;
}

/// Down fast and dead, up like a spring.
void Button::OnFrame() {
    if (!isDown && pressed == 0 && speed == 0) return;
    float time = std::min(Engine::Time().RealDelta(), 1 / 30.f);
    if (isDown) {
        pressed += (1 - pressed) * std::min(time * 30, 1.f);
    } else {
        speed += (-900 * pressed - 26 * speed) * time;
        pressed += speed * time;
        if (std::abs(pressed) < 0.01f && std::abs(speed) < 0.2f) pressed = speed = 0;
    }
    Show();
}

void Button::Show() const {
    if (!givesWay) return;
    Rectangle::On(Owner()).motion = {{0, -6 * pressed}, {1 - 0.05f * pressed, 1 - 0.09f * pressed}};
}

void Button::OnDisable() {
    isDown = false;
    pressed = speed = 0;
    Show();
}
