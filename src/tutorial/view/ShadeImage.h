#pragma once

#include "engine/ui/Visual.h"

/// A shade with one soft hole. In its picture, the hole is in the centre and takes half the width and half the height.
class ShadeImage : public Graphic {
public:
    /// The part of the picture that fills the rectangle; beyond the picture the shade continues. Empty: no shade.
    Rect uvRect;

    /// The hole in parts of the rectangle, from 0 to 1, across and up.
    Rect Hole() const;
    void Draw(Batch&, const Rect& box, float opacity) override;

private:
    Colour rim;

public:
    FIELDS_WITH_BASE(ShadeImage, Graphic, rim)
};
