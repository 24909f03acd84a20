#pragma once

#include "engine/animation/Clip.h"
#include "engine/draw/Icon.h"
#include "engine/world/Template.h"

/// How all loot boxes with the same `root` look. The asset's name is that root, see LootBoxSettings.
class LootBoxView : public Asset {
public:
    std::shared_ptr<Template> prefOpenAnimated;  ///< the animated box, which falls, jumps and bursts open
    std::shared_ptr<Icon> iconMainScreen, iconDungeonSmall, iconShop, iconShopOpened, iconShop128, gradient;
    Colour startGradientColor, endGradientColor;  ///< the colours of the glow far from the box and close to it
    std::shared_ptr<Clip> rewardTimelineAsset;    ///< animation for each further reward from the open box

    FIELDS(LootBoxView, prefOpenAnimated, iconMainScreen, iconDungeonSmall, iconShop, iconShopOpened, iconShop128,
           gradient, startGradientColor, endGradientColor, rewardTimelineAsset)
};

class ILootBoxViewProvider {
public:
    virtual ~ILootBoxViewProvider() = default;
    virtual const std::vector<std::shared_ptr<LootBoxView>>& LootBoxesView() const = 0;
};
