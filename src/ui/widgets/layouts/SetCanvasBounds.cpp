/*
 * Fits a rectangle to the safe area by turning pixels into anchors, which are fractions of the
 * screen. A second component swaps a canvas's `match` while it is enabled and puts the old value
 * back afterwards.
 */
#include "ui/widgets/layouts/SetCanvasBounds.h"

#include "engine/Engine.h"
#include "engine/ui/Ui.h"
#include "ui/widgets/layouts/RectTransformExtensions.h"

void SetCanvasBounds::OnStart() {
    ApplySafeAreaNew(Engine::Ui().SafeArea());
}

void SetCanvasBounds::ApplySafeAreaNew(const Rect& area) {
    auto& rectangle = Rectangle::On(Owner());
    glm::vec2 screen = Engine::Screen().Size(), shift{(screen.x - area.size.x) / 2, 0};
    // An edge that is switched off goes to the end of the screen, 0 or 1, and keeps its horizontal
    // anchor.
    rectangle.SetAnchors(bottom ? (area.at + shift) / screen : glm::vec2(rectangle.AnchorMin().x, 0),
                         top ? (area.End() + shift) / screen : glm::vec2(rectangle.AnchorMax().x, 1));
    if (leftDelta) return;
    RectTransformExtensions::SetTop(rectangle, 0);
    RectTransformExtensions::SetBottom(rectangle, 0);
}

void OverrideCanvasScaler::OnEnable() {
    // Stored only once, so that enabling again can't take the override for the original value.
    if (!lastMatch) lastMatch = canvasScaler->match;
    canvasScaler->match = match;
    canvasScaler->Fit();
}

void OverrideCanvasScaler::OnDisable() {
    if (!canvasScaler || !lastMatch) return;
    canvasScaler->match = *lastMatch;
    canvasScaler->Fit();
}
