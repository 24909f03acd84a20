#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/world/Object.h"

enum class StripeColor { Red, Blue, Yellow, Cyan, Orange, Violet };
NAMES(StripeColor, Red, Blue, Yellow, Cyan, Orange, Violet)

struct StripeColorConfig {
    StripeColor color = StripeColor::Red;
    std::shared_ptr<Icon> sprite;
    FIELDS(StripeColorConfig, color, sprite)
};

/// The band above a section of a list, made of one half and its mirror image.
class Stripe : public Component {
public:
    StripeColor Color() const { return color; }
    /// Does nothing if the colour isn't configured.
    void SetColor(StripeColor);
    /// The shadow colour for text on a stripe of this colour.
    static Colour GetShadowColor(StripeColor);

    void OnCreate() override { SetColor(color); }

private:
    std::vector<StripeColorConfig> colorConfig;
    Ref<Image> leftImage, rightImage;
    StripeColor color = StripeColor::Red;
    std::shared_ptr<Icon> currentSprite;

public:
    FIELDS(Stripe, colorConfig, leftImage, rightImage, color)
    CALLS(SetColor)
};
