/*
 * Gives both halves of the band the sprite configured for a colour, and looks up the matching text
 * shadow in a fixed table.
 */
#include "ui/widgets/labels/Stripe.h"

#include <algorithm>

void Stripe::SetColor(StripeColor next) {
    color = next;
    auto config = std::ranges::find(colorConfig, color, &StripeColorConfig::color);
    if (config == colorConfig.end() || (color == StripeColor::Red && !config->sprite)) return;
    if (config->sprite != currentSprite) leftImage->icon = rightImage->icon = currentSprite = config->sprite;
}

Colour Stripe::GetShadowColor(StripeColor color) {
    static const glm::vec3 shadows[] = {{114, 5, 0}, {0, 9, 81}, {96, 59, 0}, {0, 73, 108}, {137, 39, 0}, {38, 0, 100}};
    // The table follows the order of StripeColor, and a value beyond it takes the first entry.
    // Division by 255 turns 114 into about 0.447.
    glm::vec3 shadow = shadows[std::size_t(color) < std::size(shadows) ? std::size_t(color) : 0] / 255.f;
    return {shadow.x, shadow.y, shadow.z, 1};
}
