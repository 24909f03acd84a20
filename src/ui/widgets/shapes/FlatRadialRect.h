#pragma once

#include "engine/ui/Visual.h"
#include "engine/ui/graphics/Panel.h"

/// A panel with a radius for each corner. Everything else comes from `originalMat`, of which it has its own copy:
///
///     FlatRadialRect: {radius: [44, 44, 0, 0], originalMat: {start: panel, end: panel, outline: 6, ink: ink}}
class FlatRadialRect : public Graphic {
public:
    glm::vec4 radius{0};  ///< the radius of each corner, clockwise from the upper left

    /// Applies the rectangle's size and the changed fields to the material.
    void ApplyProps();
    const PanelLook& Material() const { return matInstance; }
    glm::vec2 Size() const { return {wCache, hCache}; }

    void OnCreate() override;
    void OnEnable() override { ApplyProps(); }
    void OnResize() override { ApplyProps(); }
    void Draw(Batch&, const Rect& box, float opacity) override;
    float Overhang() const override { return 2; }

protected:
    virtual bool TakesNoSize() const { return false; }
    virtual void ApplyOwnProps() {}

    PanelLook matInstance;
    float wCache = 0, hCache = 0;

private:
    PanelLook originalMat;
    PanelDrawer drawer;

public:
    FIELDS_WITH_BASE(FlatRadialRect, Graphic, radius, originalMat)
};

/// A panel that is filled from the left up to a share; the rest has the colour `empty` of its material.
class ProgressFilling : public FlatRadialRect {
public:
    ProgressFilling() { wCache = hCache = -1; }

    void SetWidthNormalized(float nextPercent);
    /// How much of the width is filled, from the left; 1 is all of it. -1 before the first SetWidthNormalized().
    float GetWidthNormalized() const { return pCache; }

    FIELDS_WITH_BASE(ProgressFilling, FlatRadialRect)
    CALLS(SetWidthNormalized)

protected:
    bool TakesNoSize() const override { return true; }
    void ApplyOwnProps() override;

private:
    float pCache = -1;
};

/// A panel whose colour changes gradually from one point to another. A point or colour that is all zeros keeps that of
/// the material.
class RadialRectWithLinear : public FlatRadialRect {
public:
    glm::vec2 point1{0}, point2{0};
    Colour color1{0, 0, 0, 0}, color2{0, 0, 0, 0};

    FIELDS_WITH_BASE(RadialRectWithLinear, FlatRadialRect, point1, point2, color1, color2)

protected:
    void ApplyOwnProps() override;

private:
    glm::vec2 p1Cache{0}, p2Cache{0};
    Colour c1Cache{0, 0, 0, 0}, c2Cache{0, 0, 0, 0};
};
