#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "ui/widgets/shapes/RndRadial.h"

struct HeroPreviewConfig {
    std::string heroName;
    bool showLevel = false, grayscaleBg = false, grayscalePreview = false;
};

/// A hero on a background in the colours of the hero's quality.
class HeroPreview : public Component {
public:
    /// Shows another hero. Does nothing if the config has no name.
    void Build(const HeroPreviewConfig&);

private:
    Ref<Image> mainImage;
    Ref<Text> levelText, pips;
    Ref<Object> levelTextContainer;
    Ref<RndRadialShadowed> background;
    Ref<EffectGroup> grayscaleMaterial;  // turns the picture, a child of its object, grey

public:
    FIELDS(HeroPreview, mainImage, levelText, pips, levelTextContainer, background, grayscaleMaterial)
};
