#pragma once

#include "engine/ui/graphics/Image.h"

/// A faint background colour behind a hero's card.
class CardBackdrop : public Component {
public:
    void SetColor(Colour colour) {
        bg->colour = {colour.r, colour.g, colour.b, 0.1f};
        gradient->colour = {colour.r, colour.g, colour.b, 0.3f};
    }

private:
    Ref<Image> bg, gradient;

public:
    FIELDS(CardBackdrop, bg, gradient)
};
