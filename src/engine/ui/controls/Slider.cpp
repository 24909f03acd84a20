#include "engine/ui/controls/Slider.h"

#include <algorithm>
#include <cmath>

void Slider::SetValue(float wanted) {
    wanted = std::clamp(whole ? std::nearbyint(wanted) : wanted, min, std::max(min, max));
    if (std::isnan(wanted) || std::exchange(value, wanted) == wanted) return;
    Show();
    onChange.Raise(value);
}

void Slider::SetRange(float from, float to) {
    min = from;
    max = to;
    SetValue(value);
    Show();
}

void Slider::Show() {
    float part = max > min ? std::clamp((value - min) / (max - min), 0.f, 1.f) : 0;
    if (fill) fill->SetAnchors({0, 0}, {part, 1});
    if (handle) handle->SetAnchors({part, 0.5f}, {part, 0.5f});
}

void Slider::Follow(const PointerEvent& event) {
    if (!interactable) return;
    auto& rectangle = Rectangle::On(Owner());
    Rect box = rectangle.Box();
    float part = (rectangle.FromScreen(event.position).x - box.at.x) / std::max(box.size.x, 1.f);
    SetValue(min + (max - min) * std::clamp(part, 0.f, 1.f));
}

void Slider::OnStep(glm::vec2 direction) {
    if (interactable) SetValue(value + direction.x * (whole ? 1 : (max - min) / 10));
}
