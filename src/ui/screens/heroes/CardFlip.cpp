#include "ui/screens/heroes/CardFlip.h"

#include <cmath>

#include "engine/world/Object.h"
#include "ui/screens/heroes/cards/HeroFigure.h"

/// An empty podium has no card to turn away.
Sequence CardFlip::FlipTo(std::shared_ptr<Icon> next) {
    previewSequence.Kill();
    maskRotation = 0;
    if (!picture->IsEnabled()) SetProgress(1);
    auto turn = [this](float from, float to) {
        float seconds = from == to ? 0 : 0.2f;
        return TweenBetween(*this, from, to, seconds, [this](float now) { SetProgress(now); }).Ease(Ease::InOutSine);
    };
    previewSequence = Sequence(*this);
    if (picture->IsEnabled()) previewSequence.Append(turn(progress, 1));  // the first one has nobody to turn away
    return previewSequence
        .Call([this, next] {
            picture->icon = next;
            picture->SetEnabled(true);
            StandOnFeet(*picture, unit);
            maskRotation = 3.14f;
        })
        .Append(turn(1, 0));
}

void CardFlip::SetProgress(float to) {
    progress = to;
    Owner().SetLocalScale({1 - 0.98f * progress, 1 + 0.08f * progress, 1});
    Owner().SetLocalRotation(FromAngles({0, 0, 6 * progress * std::cos(maskRotation)}));
}
