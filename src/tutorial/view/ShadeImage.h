#pragma once

#include "engine/ui/Visual.h"

/// A shade with one soft hole, which is half as wide and high as its picture and lies in its middle.
class ShadeImage : public Graphic {
public:
    /// The part of that picture that fills the rectangle; the shade goes on beyond it. Empty: there is no shade.
    Rect uvRect;

    /// From 0 to 1 across and up the rectangle.
    Rect Hole() const;
    void Draw(Batch&, const Rect& box, float opacity) override;

private:
    Colour rim;

public:
    FIELDS_WITH_BASE(ShadeImage, Graphic, rim)
};
