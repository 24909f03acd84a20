#pragma once

#include <algorithm>
#include <optional>
#include <vector>

#include "engine/ui/graphics/Image.h"

/// A second choice; back or away; an ad; take, buy or confirm; into battle.
enum class ButtonTypeInternal { Regular, Navigation, Advert, Action, Accent };
NAMES(ButtonTypeInternal, Regular, Navigation, Advert, Action, Accent)

struct ButtonTypeSpriteConfig {
    ButtonTypeInternal type = ButtonTypeInternal::Regular;
    std::optional<Colour> sprite;  ///< a button's face is painted to its size, so its colour is all there is to choose
    FIELDS(ButtonTypeSpriteConfig, type, sprite)
};

/// Gives a button the face of its kind. A kind that has none keeps the one that is there.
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
