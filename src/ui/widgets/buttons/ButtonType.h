#pragma once

#include <algorithm>
#include <optional>
#include <vector>

#include "engine/ui/graphics/Image.h"

/// What the button does. Regular: a choice beside the main one; Navigation: goes back or closes; Advert: shows an ad;
/// Action: takes, buys or confirms; Accent: starts a battle.
enum class ButtonTypeInternal { Regular, Navigation, Advert, Action, Accent };
NAMES(ButtonTypeInternal, Regular, Navigation, Advert, Action, Accent)

struct ButtonTypeSpriteConfig {
    ButtonTypeInternal type = ButtonTypeInternal::Regular;
    /// The background's colour. Despite its name, it is no picture: a button's background is drawn to fit its size.
    std::optional<Colour> sprite;
    FIELDS(ButtonTypeSpriteConfig, type, sprite)
};

/// Gives a button the colour of its type. A type without one leaves the colour as it is.
class ButtonType : public Component {
public:
    ButtonTypeInternal Type() const { return type; }
    void SetType(ButtonTypeInternal next) {
        type = next;
        auto found = std::ranges::find(spriteConfig, type, &ButtonTypeSpriteConfig::type);
        if (found != spriteConfig.end() && found->sprite) image->colour = *found->sprite;
    }

    void OnCreate() override { SetType(type); }

private:
    std::vector<ButtonTypeSpriteConfig> spriteConfig;
    ButtonTypeInternal type = ButtonTypeInternal::Regular;
    Ref<Image> image;

public:
    FIELDS(ButtonType, spriteConfig, type, image)
};
