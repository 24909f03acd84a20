#pragma once

#include "engine/flow/Sequence.h"
#include "engine/ui/graphics/Image.h"

/// Changes the hero on the podium like a card that is turned over.
class CardFlip : public Component {
public:
    Sequence FlipTo(std::shared_ptr<Icon>);
    bool Shows(const std::shared_ptr<Icon>& icon) const { return picture->icon == icon; }

    void OnDisable() override {
        if (picture) previewSequence.Complete();  // it is gone already when the menu ends
    }

private:
    void SetProgress(float);

    Ref<Image> picture;
    float unit = 3;          // see StandOnFeet
    float progress = 0;      // 1: seen from its edge
    float maskRotation = 0;  // to which side it leans meanwhile: 0 or half a turn
    Sequence previewSequence;

public:
    FIELDS(CardFlip, picture, unit)
};
