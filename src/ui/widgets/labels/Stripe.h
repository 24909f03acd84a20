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

/// The band above a part of a list, made of one half and its mirror image.
class Stripe : public Component {
public:
    StripeColor Color() const { return color; }
    /// A colour for which it has no picture leaves it as it looks.
    void SetColor(StripeColor);
    /// For the words on it.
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
