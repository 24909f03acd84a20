#pragma once

#include "engine/flow/Sequence.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

/// One tab of a row. On the active tab, which is wider, the plate and the icon are raised and the name shows.
class TabButton : public Component {
public:
    int Id = 0;           ///< the tab's index in the row
    Signal<int> OnClick;  ///< raised with the tab's Id

    /// The number on the badge, which is shown if it is at least 1.
    int NotificationsCount() const { return notificationsCount; }
    void SetNotificationsCount(int);
    void SetIcon(std::shared_ptr<Icon> nextSprite) { iconObject->icon = std::move(nextSprite); }
    void PlaceAt(float position, float width);
    void AnimateTo(float targetPosition, float targetWidth, int index, int activeIndex);

    void OnCreate() override;
    void OnStart() override;

private:
    Sequence AnimateBody(bool active);

    Ref<Rectangle> baseGroupObject;
    Ref<FadeGroup> highlight;  // an optional part of the tab that fades in and out with the title
    Ref<Image> iconObject;
    Ref<Text> titleObject, badgeText;
    Ref<Object> badgeObject;
    float iconYInitial = 0, iconScaleInitial = 1, baseYInitial = 0;
    int notificationsCount = 0;
    Sequence activeSequence;

public:
    FIELDS(TabButton, baseGroupObject, highlight, iconObject, titleObject, badgeObject, badgeText)
    CALLS(SetNotificationsCount)
};
