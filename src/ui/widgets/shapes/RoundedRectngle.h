#pragma once

#include "engine/base/Approximately.h"
#include "engine/ui/Visual.h"
#include "engine/ui/graphics/Panel.h"

/// A shape with a look of its own, as large as its rectangle. Its fields are pushed into that look when it is created,
/// and later one by one; a value that is as good as the old one changes nothing, so nothing is painted again.
class RectWidthHeightMaterialSupport : public Graphic {
public:
    RectWidthHeightMaterialSupport() { hits = true; }

    /// Pushes every field.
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
    /// The field, which has taken the value if that is another one.
    template <class T>
    static const T& Updated(T& field, const T& value) {
        return Approximately(field, value) ? field : field = value;
    }
    PanelLook matInstance;

private:
    PanelLook protoMaterial;  // what no field says: its gloss, for one
    float width = 0, height = 0;
    PanelDrawer drawer;

public:
    FIELDS_WITH_BASE(RectWidthHeightMaterialSupport, Graphic, protoMaterial)
};

/// Round corners and a line around them.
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

/// In one colour.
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

/// The same, for shapes whose corners differ: a tab, the head of a list.
class RndFlatVarying : public RndFlat {
public:
    FIELDS_WITH_BASE(RndFlatVarying, RndFlat)
};
