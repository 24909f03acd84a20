#include "ui/widgets/popovers/Popover.h"

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "ui/widgets/WidgetMoves.h"
#include "ui/widgets/layouts/CanvasPositioningExt.h"
#include "ui/widgets/texts/Capitals.h"

namespace {

constexpr float marginOfScreen = 0.015f;

/// Where the tail and the bubble go when the tail is at a certain point of the bubble.
struct TailPlacement {
    Origin tailPivot;
    glm::vec2 tailPosition, gapVector, offsetVector;
};

const TailPlacement& TailPlacementFor(Origin origin) {
    static const TailPlacement all[] = {
        {Origin::BottomLeft, {63, -4}, {0, -1}, {-1, 0}},   // with the tail at the top left
        {Origin::BottomCenter, {0, -4}, {0, -1}, {0, 0}},   // with the tail at the top
        {Origin::BottomRight, {-63, -4}, {0, -1}, {1, 0}},  // with the tail at the top right
        {Origin::Right, {9.5f, 0}, {1, 0}, {0, 0}},         // with the tail on the left
        {Origin::Center, {0, 0}, {0, 0}, {0, 0}},           // without a tail
        {Origin::Left, {-9.5f, 0}, {-1, 0}, {0, 0}},        // with the tail on the right
        {Origin::TopLeft, {58, 16}, {0, 1}, {-1, 0}},       // with the tail at the bottom left
        {Origin::TopCenter, {0, 16}, {0, 1}, {0, 0}},       // with the tail at the bottom
        {Origin::TopRight, {-58, 16}, {0, 1}, {1, 0}},      // with the tail at the bottom right
    };
    return all[int(origin)];
}

glm::vec2 PointOf(Origin origin) {
    return PartOf(Align(origin));
}

}  // namespace

void Popover::SetHeader(const std::string& header) {
    headerText->SetValue(Capitals(header));
    headerText->Owner().SetActive(!header.empty());
}

Origin Popover::TailBelow(const Rectangle& target) {
    float left = CanvasPositioningExt::GetRect(target).at.x;
    return left < 0.3f ? Origin::TopLeft : left > 0.7f ? Origin::TopRight : Origin::TopCenter;
}

void Popover::Build() {
    auto& hanging = TailPlacementFor(transformOrigin);
    container->SetAnchors(PointOf(anchorOrigin), PointOf(anchorOrigin));
    container->SetPivot(PointOf(transformOrigin));
    container->SetPosition(hanging.gapVector * gap + hanging.offsetVector * Offset);
    tail->Owner().SetActive(transformOrigin != Origin::Center);
    if (transformOrigin == Origin::Center) return;
    BuildTail();
    StayOnScreen();
}

/// If the bubble is above or below its target, shifts it sideways until all of it is on the screen. The tail keeps
/// pointing at the target.
void Popover::StayOnScreen() {
    if (PointOf(transformOrigin).y == 0.5f) return;
    auto* canvas = Owner().FindInParents<Canvas>();
    Rect seen = CanvasPositioningExt::GetRect(*container);
    if (!canvas || seen.size.x + 2 * marginOfScreen > 1) return;
    float inwards = std::clamp(seen.at.x, marginOfScreen, 1 - marginOfScreen - seen.size.x) - seen.at.x;
    glm::vec2 by{inwards * Engine::Screen().Size().x / canvas->ScaleFactor(), 0};
    container->SetPosition(container->Position() + by);
    tail->SetPosition(tail->Position() - by);
}

void Popover::BuildTail() {
    glm::vec2 point = PointOf(transformOrigin);
    tailImage->icon = point.y == 1 ? tailTop : point.y == 0 ? tailBottom : point.x == 0 ? tailLeft : tailRight;
    tailImage->SetNativeSize();
    tail->SetAnchors(point, point);
    tail->SetPivot(PointOf(TailPlacementFor(transformOrigin).tailPivot));
    tail->SetPosition(TailPlacementFor(transformOrigin).tailPosition);
}

Sequence Popover::Begin() {
    activeSequence.Kill();
    return activeSequence = Sequence(*this);
}

Sequence Popover::Show() {
    Owner().SetLocalScale(glm::vec3(1.1f));
    mainTextCanvas->opacity = headerTextCanvas->opacity = 0;
    Begin()
        .Append(OpacityTo(*canvas, 1, 0.1f).Ease(Ease::InOutCirc))
        .Join(ScaleTo(Owner(), 1, 0.1f).Ease(Ease::InOutCirc))
        .Append(OpacityTo(*mainTextCanvas, 1, 0.1f))
        .Join(OpacityTo(*headerTextCanvas, 1, 0.25f));
    Owner().SetActive(true);
    return activeSequence;
}

Sequence Popover::Hide() {
    Begin()
        .Append(OpacityTo(*canvas, 0, 0.2f).Ease(Ease::OutCirc))
        .Join(ScaleTo(Owner(), 1.1f, 0.1f).Ease(Ease::OutCirc))
        .OnComplete([this] {
            mainTextCanvas->opacity = headerTextCanvas->opacity = 0;
            Owner().SetActive(false);
        });
    return activeSequence;
}

/// Draws on the whole screen, so that the list that contains the popover doesn't cut it off.
void Popover::Enter(DrawState& around) {
    around.clip = {{0, 0}, Engine::Screen().Size()};
}
