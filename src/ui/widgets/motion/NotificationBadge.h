#pragma once

#include "engine/flow/Sequence.h"
#include "engine/ui/effects/Shine.h"
#include "engine/ui/effects/Timeline.h"

/// A badge for something new. While it is active, its timeline plays and makes it shine now and then.
class NotificationBadge : public Component {
public:
    Sequence highlightAnimation;  ///< the badge's owner can set it; it pauses while the badge is hidden

    void ShineAnimation() {
        if (matInstance) TweenTo(*matInstance, matInstance->progress, 1, 0.5f).From(0);
    }

    void OnStart() override { matInstance = image ? image->Owner().Find<Shine>() : nullptr; }
    void OnEnable() override {
        if (director) director->Play();
        highlightAnimation.Play();
    }
    void OnDisable() override {
        if (director) director->Pause();
        highlightAnimation.Pause();
    }

private:
    Ref<Graphic> image;  // the badge's image, whose object also has a Shine
    Ref<Timeline> director;
    Ref<Shine> matInstance;

public:
    FIELDS(NotificationBadge, image, director)
    CALLS(ShineAnimation)
};
