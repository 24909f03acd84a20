#pragma once

#include "engine/flow/Sequence.h"
#include "engine/ui/effects/Shine.h"
#include "engine/ui/effects/Timeline.h"

/// There is news here. Its timeline plays while it is on, and has it shine now and then.
class NotificationBadge : public Component {
public:
    Sequence highlightAnimation;  ///< its owner's, if he has one; it waits while the badge is off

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
    Ref<Graphic> image;  // with a Shine beside it
    Ref<Timeline> director;
    Ref<Shine> matInstance;

public:
    FIELDS(NotificationBadge, image, director)
    CALLS(ShineAnimation)
};
