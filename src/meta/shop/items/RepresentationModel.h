/*
 * Holds what the views need to draw an item, filled from its record when the object is created,
 * with texts that can be read again later.
 */
#pragma once

#include "settings/catalogue/ResourcesProvider.h"
#include "settings/schema/CircularWidgetColors.h"

struct ShopItemBalanceData;

enum class CardBgPattern { Rainbow, Arrows };
NAMES(CardBgPattern, Rainbow, Arrows)

/// The pictures, colours and texts of an item. Names that don't exist are replaced by defaults.
class RepresentationModel {
public:
    RepresentationModel(const ShopItemBalanceData&, const ResourcesProvider&);

    // The icon and the widget icon stay null if the provider doesn't find them.
    std::shared_ptr<Icon> icon, gradient, widgetIcon;
    IconSize iconSize = IconSize::Small;
    Colour gradientFrom, gradientTo;
    CircularWidgetBgColor widgetBg = CircularWidgetBgColor::Black;
    CircularWidgetProgColor widgetProg = CircularWidgetProgColor::Blue;
    CardBgPattern bgPattern = CardBgPattern::Rainbow;
    std::string title, subtitle, description, content;

    void updateTexts();

private:
    bool ReadTexts(const std::string& id);

    // Only a reference, which updateTexts() reads again, so the record must outlive this object.
    const ShopItemBalanceData& record;
};
