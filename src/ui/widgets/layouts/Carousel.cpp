/*
 * Moves a row of panels by drags, taps, the wheel and keys. `place` says where the row stands and
 * `current` which panel is chosen; Show changes the first, Choose the second. GoToPanel chooses at
 * once and lets a tween bring `place` after it. Until Setup has found panels, nothing moves.
 */
#include "ui/widgets/layouts/Carousel.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Number.h"
#include "engine/input/Input.h"
#include "engine/ui/Ui.h"

constexpr float carouselSnapSeconds = 0.35f;
// The shortest drag that goes on to the next panel, and how far a drag goes past the ends, in widths of a panel.
constexpr float carouselNudge = 0.12f, carouselOverrun = 0.3f;

void Carousel::Setup() {
    panels.clear();
    for (auto* child : content->Owner().Children())
        if (child->IsActiveSelf()) panels.emplace_back(&Rectangle::On(*child));
    if (panels.empty()) return;
    // With three panels of 750 in a content 750 wide, x starts at -375, and the panels go to -375,
    // 375 and 1125.
    float x = (content->Size().x - panelWidth * float(panels.size() - 1)) / 2;
    for (auto& panel : panels) panel->SetPosition({std::exchange(x, x + panelWidth), panel->Position().y});
    current = std::clamp(startingPanel, 0, int(panels.size()) - 1);
    Show(float(current));
    ShowArrows();
}

void Carousel::ShowArrows() {
    if (previousArrow) previousArrow->SetActive(current > 0);
    if (nextArrow) nextArrow->SetActive(current < int(panels.size()) - 1);
}

void Carousel::Show(float panel) {
    place = panel;
    content->SetPosition({-panels.front()->Position().x - place * panelWidth, content->Position().y});
    // The scale falls with the distance from `place`: 1 in the middle, 0.81 half a panel away if
    // sideScale is 0.62, and sideScale from one panel on.
    for (int index = 0; auto& one : panels)
        one->motion.scale = glm::vec2(glm::mix(1.f, sideScale, std::min(std::abs(float(index++) - place), 1.f)));
}

void Carousel::Choose(int panel) {
    panel = std::clamp(panel, 0, int(panels.size()) - 1);
    if (std::exchange(current, panel) == panel) return;
    ShowArrows();
    onPanelChanged.Raise();
}

void Carousel::GoToPanel(int panel) {
    if (panels.empty()) return;
    Choose(panel);
    snapping.Kill();
    // Runs even if `current` stays the same, since a drag may have left `place` between panels or
    // past an end.
    snapping = TweenBetween(*this, place, float(current), carouselSnapSeconds, [this](float at) {
                   Show(at);
               }).Ease(Ease::OutCubic);
}

void Carousel::OnDragBegin(PointerEvent&) {
    snapping.Kill();
    // Choose changes `current` during the drag, so OnDragEnd needs the panel where it began.
    draggedFrom = current;
}

void Carousel::OnDrag(PointerEvent& event) {
    if (panels.empty()) return;
    auto& view = Rectangle::On(Owner());
    float by = view.FromScreen(event.position).x - view.FromScreen(event.position - event.delta).x;
    Show(std::clamp(place - by / panelWidth, -carouselOverrun, float(panels.size() - 1) + carouselOverrun));
    Choose(RoundToInt(place));
}

void Carousel::OnDragEnd(PointerEvent&) {
    float moved = place - float(draggedFrom);
    // A drag from panel 1 to 1.2 still rounds to 1 but exceeds the nudge, so it goes on to 2. At
    // 1.6, OnDrag has already chosen 2, and the row just settles there.
    bool isShortDrag = current == draggedFrom && std::abs(moved) > carouselNudge;
    GoToPanel(current + (!isShortDrag ? 0 : moved > 0 ? 1 : -1));
}

void Carousel::OnPointerClick(PointerEvent& event) {
    if (!event.isDragging)
        GoToPanel(RoundToInt(place + Rectangle::On(Owner()).FromScreen(event.position).x / panelWidth));
}

void Carousel::OnFrame() {
    if (Engine::Ui().pointer.IsBlocked()) return;
    if (Engine::Input().WasPressed("Left")) Previous();
    if (Engine::Input().WasPressed("Right")) Next();
}
