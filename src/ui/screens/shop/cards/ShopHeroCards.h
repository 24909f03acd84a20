#pragma once

#include "engine/ui/Rectangle.h"
#include "ui/screens/shop/cards/ShopCard.h"
#include "ui/widgets/counters/ProgressBar.h"

/// A card for parts of a hero, with the progress to the hero's next rank.
class ShopHeroCardSmall : public ShopCard {
public:
    void SetPreviewType(ShopItemPreviewType) override;

    void OnEnable() override;
    void OnDisable() override { listening.Dispose(); }

private:
    void Show() override;
    void ShowGoal();

    Ref<Image> preview;
    Ref<Text> amountText, titleText;
    Ref<Rectangle> stats;
    Ref<ProgressBar> magicPartsProgressBar;
    std::string heroName;
    Disposables listening;

public:
    FIELDS_WITH_BASE(ShopHeroCardSmall, ShopCard, preview, amountText, titleText, stats, magicPartsProgressBar)
};

/// A small picture for parts of a hero, with their number. No scene of the game uses it.
class ShopHeroCardTiny : public Component {
public:
    std::string heroName;
    int amount = 0;

    void OnStart() override;

private:
    Ref<Image> preview, bg;
    Ref<Text> amountText;

public:
    FIELDS(ShopHeroCardTiny, preview, amountText, bg, heroName, amount)
};
