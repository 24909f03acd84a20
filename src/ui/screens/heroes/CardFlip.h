#pragma once

#include "engine/flow/Sequence.h"
#include "engine/ui/graphics/Image.h"

/// Changes the hero's picture, like a card that is turned over.
class CardFlip : public Component {
public:
    Sequence FlipTo(std::shared_ptr<Icon>);
    bool Shows(const std::shared_ptr<Icon>& icon) const { return picture->icon == icon; }

    void OnDisable() override {
        if (picture) previewSequence.Complete();  // the picture may already be destroyed if the menu is being unloaded
    }

private:
    void SetProgress(float);

    Ref<Image> picture;
    float progress = 0;      // how far the card is turned; 0: seen from the front, 1: from its edge
    float maskRotation = 0;  // 0 or half a turn: the card leans to one side or to the other while it turns
    Sequence previewSequence;

public:
    FIELDS(CardFlip, picture)
};
