/*
 * Takes both colours of a quality from the game's palette and hands them to the gradient with the
 * radius before calling its Build.
 */
#include "ui/widgets/cards/EquipIcon.h"

#include "core/Runtime.h"
#include "settings/catalogue/ConstantGameSettings.h"

void EquipIcon::Build(std::shared_ptr<Icon> sprite, GearQuality quality, RectRadius radius) {
    auto& palette = Runtime::ConstantGameSettings().palette;
    icon->icon = std::move(sprite);
    gradient->backgroundColor = palette.GetGradientBaseColorByRarity(quality);
    gradient->foregroundColor = palette.GetGradientForegroundColorByRarity(quality);
    gradient->radius = radius;
    gradient->Build();
}
