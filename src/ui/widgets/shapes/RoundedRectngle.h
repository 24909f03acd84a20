#pragma once

#include "engine/base/Approximately.h"
#include "engine/ui/Visual.h"
#include "engine/ui/graphics/Panel.h"

/// A panel as large as its rectangle, with its own copy of a material. Its fields are applied to the material when it
/// is created, and later each time one is set. A nearly equal number changes nothing, so nothing is drawn anew.
class RectWidthHeightMaterialSupport : public Graphic {
public:
    RectWidthHeightMaterialSupport() { hits = true; }

    /// Applies all fields to the material.
    virtual void ApplyProps() {}
    void UpdateWidthHeight();
    const PanelLook& Material() const { return matInstance; }
    glm::vec2 Size() const { return {width, height}; }

    void OnCreate() override;
    void OnEnable() override { UpdateWidthHeight(); }
    void OnResize() override { UpdateWidthHeight(); }
    void Draw(Batch&, const Rect& box, float opacity) override;
    float Overhang() const override { return 2; }

protected:
    /// Sets the field, unless the new value is nearly equal, and returns it.
    template <class T>
    static const T& Updated(T& field, const T& value) {
        return Approximately(field, value) ? field : field = value;
    }
    PanelLook matInstance;

private:
    PanelLook protoMaterial;  // values of the material that have no field here, like its gloss
    float width = 0, height = 0;
    PanelDrawer drawer;

public:
    FIELDS_WITH_BASE(RectWidthHeightMaterialSupport, Graphic, protoMaterial)
};

/// A panel with round corners and an outline.
class RoundedRectngle : public RectWidthHeightMaterialSupport {
public:
    float Radius() const { return radius; }
    void SetRadius(float value) { matInstance.radii = glm::max(Updated(radius, value) + radiusMap, 0.f); }
    /// Added to the radius of each corner, clockwise from the upper left.
    glm::vec4 RadiusMap() const { return radiusMap; }
    void SetRadiusMap(glm::vec4 value) { matInstance.radii = glm::max(radius + Updated(radiusMap, value), 0.f); }
    float Smoothing() const { return smoothing; }
    void SetSmoothing(float value) { matInstance.smoothing = Updated(smoothing, value) / crisp; }
    float OuterBorderWidth() const { return outerBorderWidth; }
    void SetOuterBorderWidth(float value) { matInstance.outline = Updated(outerBorderWidth, value); }
    Colour OuterBorderColor() const { return outerBorderColor; }
    void SetOuterBorderColor(Colour value) { matInstance.ink = outerBorderColor = value; }

    void ApplyProps() override;

private:
    static constexpr float crisp = 1.5f;  // the smoothing of an edge that fades over one pixel
    float radius = 16;
    glm::vec4 radiusMap{0};
    float smoothing = crisp, outerBorderWidth = 3;
    Colour outerBorderColor{0, 0, 0, 0};

public:
    FIELDS_WITH_BASE(RoundedRectngle, RectWidthHeightMaterialSupport, radius, radiusMap, smoothing, outerBorderWidth,
                     outerBorderColor)
};

/// A rounded panel in one colour.
class RndFlat : public RoundedRectngle {
public:
    Colour Color() const { return color; }
    void SetColor(Colour value) { matInstance.start = matInstance.end = color = value; }

    void ApplyProps() override;

private:
    Colour color;

public:
    FIELDS_WITH_BASE(RndFlat, RoundedRectngle, color)
};

/// The same as RndFlat. The corners of its template differ, for a tab or the head of a list.
class RndFlatVarying : public RndFlat {
public:
    FIELDS_WITH_BASE(RndFlatVarying, RndFlat)
};
