/*
 * Scales the outermost canvas to the screen, once when it is created and again whenever the screen
 * changes, and keeps the Ui informed about which canvases are enabled.
 */
#include "engine/ui/Canvas.h"

#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/Ui.h"

bool Canvas::IsRoot() const {
    auto* parent = Owner().Parent();
    return !parent || !parent->FindInParents<Canvas>();
}

float Canvas::ScaleFactor() const {
    glm::vec2 fit = Engine::Screen().Size() / reference;
    // On a screen of 1080 x 2400 the ratios are 1 and 1.25: `match` 0 gives 1, `match` 1 gives
    // 1.25, and 0.5 gives about 1.12.
    return std::pow(fit.x, 1 - match) * std::pow(fit.y, match);
}

void Canvas::Fit() {
    if (!IsRoot()) return;
    glm::vec2 screen = Engine::Screen().Size();
    auto& rectangle = Rectangle::On(Owner());
    Owner().SetLocalScale(glm::vec3(ScaleFactor()));
    rectangle.SetPivot(glm::vec2(0.5f));
    // Divided by the scale, so that the scaled canvas covers the screen exactly.
    rectangle.SetSize(screen / ScaleFactor());
    rectangle.SetPosition(screen * 0.5f);
}

void Canvas::OnCreate() {
    Fit();
    disposables += Engine::Screen().changed.Subscribe([this] { Fit(); });
}

void Canvas::OnEnable() {
    openedIn = Engine::Time().Frame();
    Engine::Ui().Add(*this);
}

void Canvas::OnDisable() {
    Engine::Ui().Remove(*this);
}

void Canvas::Enter(DrawState& around) {
    if (order) around.order = order;
}
