/*
 * Moves one tab between its raised active look and its resting look. OnStart records the resting
 * heights and the icon's scale from the scene, and AnimateBody later aims at these values, so they
 * must be read before the first animation. A click only raises OnClick with the tab's Id; the look
 * changes when the owner of the row calls AnimateTo.
 */
#include "ui/widgets/tabs/TabButton.h"

#include "engine/ui/controls/Button.h"
#include "ui/widgets/WidgetMoves.h"

constexpr float tabHeight = 249, tabRise = 60, tabBodySeconds = 0.2f, tabMoveSeconds = 0.3f;

void TabButton::OnCreate() {
    disposables += Owner().Find<Button>()->onClick.Subscribe([this] { OnClick.Raise(Id); });
}

void TabButton::OnStart() {
    titleObject->colour.a = 0;
    badgeObject->SetLocalScale(glm::vec3(0));
    // The line above hides the badge, so a count that was set earlier has to be shown again.
    if (notificationsCount > 0) SetNotificationsCount(notificationsCount);
    iconYInitial = Rectangle::On(iconObject->Owner()).Position().y;
    iconScaleInitial = iconObject->Owner().Local().scale.y;
    baseYInitial = baseGroupObject->Position().y;
}

void TabButton::SetNotificationsCount(int count) {
    notificationsCount = count;
    ScaleTo(*badgeObject, count < 1 ? 0.f : 1.f, tabBodySeconds).Ease(Ease::OutCubic);
}

void TabButton::PlaceAt(float position, float width) {
    auto& rect = Rectangle::On(Owner());
    rect.SetPosition({position, rect.Position().y});
    rect.SetSizeDelta({width, tabHeight});
}

void TabButton::AnimateTo(float targetPosition, float targetWidth, int index, int activeIndex) {
    auto& rect = Rectangle::On(Owner());
    // Ends the previous move, so that two sequences don't pull the same rectangle to different
    // places.
    activeSequence.Kill();
    activeSequence = Sequence(*this)
                         .Append(ResizeTo(rect, {targetWidth, tabHeight}, tabMoveSeconds).Ease(Ease::InOutBack))
                         .Join(SlideTo(rect, 0, targetPosition, tabMoveSeconds).Ease(Ease::InOutBack))
                         .Join(AnimateBody(index == activeIndex));
}

Sequence TabButton::AnimateBody(bool active) {
    float rise = active ? tabRise : 0;
    auto& icon = iconObject->Owner();
    // This slide and the highlight's fade run on their own; the returned sequence doesn't contain
    // them.
    SlideTo(*baseGroupObject, 1, baseYInitial + rise, tabBodySeconds);
    if (highlight) OpacityTo(*highlight, active ? 1 : 0, tabBodySeconds);
    return Sequence(*this)
        .Append(SlideTo(Rectangle::On(icon), 1, iconYInitial + rise, tabBodySeconds).Ease(Ease::OutCubic))
        .Join(ScaleTo(icon, active ? 1 : iconScaleInitial, tabBodySeconds).Ease(Ease::OutCubic))
        .Join(OpacityTo(*titleObject, active ? 1 : 0, tabBodySeconds));
}
