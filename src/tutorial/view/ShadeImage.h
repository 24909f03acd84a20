#pragma once

#include "engine/ui/Visual.h"

/// A dark shade with one hole that has soft edges. `uvRect` refers to an imaginary picture, in whose centre the hole
/// takes half the width and half the height.
class ShadeImage : public Graphic {
public:
    /// The part of the picture that fills this widget. It may reach beyond the picture, where there is only shade. If
    /// it is empty, nothing is drawn.
    Rect uvRect;

    /// The hole in fractions of the widget's size, from its lower left corner.
    Rect Hole() const;
    void Draw(Batch&, const Rect& box, float opacity) override;

private:
    Colour rim;

public:
    FIELDS_WITH_BASE(ShadeImage, Graphic, rim)
};
