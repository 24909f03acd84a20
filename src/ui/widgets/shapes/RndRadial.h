#pragma once

#include "engine/draw/Icon.h"
#include "ui/widgets/shapes/RoundedRectngle.h"

/// A panel with a radial gradient, which begins at `startPoint` and ends at `endPoint`. Both are in fractions of the
/// panel, from its lower left corner.
class RndRadial : public RoundedRectngle {
public:
    Colour StartColor() const { return startColor; }
    void SetStartColor(Colour value) { matInstance.start = startColor = value; }
    Colour EndColor() const { return endColor; }
    void SetEndColor(Colour value) { matInstance.end = endColor = value; }
    float InnerBorderWidth() const { return innerBorderWidth; }
    void SetInnerBorderWidth(float value) { matInstance.border = Updated(innerBorderWidth, value); }
    Colour InnerBorderColor() const { return innerBorderColor; }
    void SetInnerBorderColor(Colour value) { matInstance.borderColour = innerBorderColor = value; }
    glm::vec2 StartPoint() const { return startPoint; }
    void SetStartPoint(glm::vec2 value) { matInstance.from = startPoint = value; }
    glm::vec2 EndPoint() const { return endPoint; }
    void SetEndPoint(glm::vec2 value) { matInstance.to = endPoint = value; }
    /// How strong the panel's colours are; 0 is grey. Its children aren't changed, unlike by an EffectGroup.
    float Saturation() const { return saturation; }
    void SetSaturation(float value) { Updated(saturation, value); }

    void ApplyProps() override;
    void Draw(Batch&, const Rect& box, float opacity) override;

private:
    Colour startColor, endColor, innerBorderColor{0, 0, 0, 0};
    float innerBorderWidth = 0, saturation = 1;
    glm::vec2 startPoint{0.5f, 1}, endPoint{0.5f, 0};

public:
    FIELDS_WITH_BASE(RndRadial, RoundedRectngle, startColor, endColor, innerBorderWidth, innerBorderColor, startPoint,
                     endPoint, saturation)
    CALLS(SetSaturation)
};

/// An RndRadial with a darker edge at the bottom.
class RndRadialShadowed : public RndRadial {
public:
    Colour DepthColor() const { return depthColor; }
    void SetDepthColor(Colour value) { matInstance.footColour = depthColor = value; }
    float Depth() const { return depth; }
    void SetDepth(float value) { matInstance.foot = Updated(depth, value); }

    void ApplyProps() override;

private:
    Colour depthColor;
    float depth = 0;

public:
    FIELDS_WITH_BASE(RndRadialShadowed, RndRadial, depthColor, depth)
};

/// Like RndRadialShadowed, but with a straight gradient from `startPoint` to `endPoint`.
class RndLinearShadowed : public RndRadialShadowed {
public:
    void ApplyProps() override;

    FIELDS_WITH_BASE(RndLinearShadowed, RndRadialShadowed)
};

/// An RndRadialShadowed that is covered by a picture.
class RndTexturedShadowed : public RndRadialShadowed {
public:
    const std::shared_ptr<Icon>& Texture() const { return texture; }
    /// Changes only the picture. The ratio of its sides is updated by ApplyProps().
    void SetTexture(std::shared_ptr<Icon> value) { matInstance.picture = (texture = std::move(value)).get(); }
    float TextureRatio() const { return textureRatio; }
    void SetTextureRatio(float value) { matInstance.pictureRatio = textureRatio = value; }

    void ApplyProps() override;

private:
    std::shared_ptr<Icon> texture;
    float textureRatio = 1;

public:
    FIELDS_WITH_BASE(RndTexturedShadowed, RndRadialShadowed, texture, textureRatio)
};
