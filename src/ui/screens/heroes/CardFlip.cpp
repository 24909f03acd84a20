#include "ui/screens/heroes/CardFlip.h"

#include <cmath>

#include "engine/world/Object.h"
#include "ui/screens/heroes/cards/HeroFigure.h"

/// Turns the card to the next picture. If it has no picture yet, only the second half of the turn is played.
Sequence CardFlip::FlipTo(std::shared_ptr<Icon> next) {
    previewSequence.Kill();
    maskRotation = 0;
    auto turn = [this](float from, float to) {
        return TweenBetween(*this, from, to, 0.2f, [this](float now) { SetProgress(now); }).Ease(Ease::InOutSine);
    };
    previewSequence = Sequence(*this);
    if (picture->IsEnabled())
        previewSequence.Append(turn(progress, 1));
    else
        SetProgress(1);
    return previewSequence
        .Call([this, next] {
            picture->icon = next;
            picture->SetEnabled(true);
            StandOnFeet(*picture);
            maskRotation = 3.14f;
        })
        .Append(turn(1, 0));
}

void CardFlip::SetProgress(float to) {
    progress = to;
    Owner().SetLocalScale({1 - 0.98f * progress, 1 + 0.08f * progress, 1});
    Owner().SetLocalRotation(FromAngles({0, 0, 6 * progress * std::cos(maskRotation)}));
}
