/*
 * Keeps two colours and copies them to a border image and a fill image. Both setters go through
 * Change, while OnCreate draws the colours that the fields hold at the start.
 */
#pragma once

#include "engine/base/Approximately.h"
#include "engine/ui/graphics/Image.h"
#include "engine/world/Object.h"

/// A slanted plate in two colours.
class SkewedLabel : public Component {
public:
    Colour Color() const { return color; }
    void SetColor(Colour value) { Change(color, value); }
    Colour BorderColor() const { return borderColor; }
    void SetBorderColor(Colour value) { Change(borderColor, value); }

    void OnCreate() override { Redraw(); }

private:
    // `field` is the member itself, so Redraw already reads the new colour. A nearly equal value
    // is dropped, and the member keeps its old one.
    void Change(Colour& field, Colour value) {
        if (Approximately(field, value)) return;
        field = value;
        Redraw();
    }
    void Redraw() {
        border->colour = borderColor;
        fill->colour = color;
    }

    Ref<Image> border, fill;
    Colour color, borderColor;

public:
    FIELDS(SkewedLabel, border, fill, color, borderColor)
    CALLS(SetColor, SetBorderColor)
};
