/*
 * Looks up the pictures, colours and texts that an item's record names. Pictures and colours are
 * read once, in the constructor, while updateTexts() can be called again and tries several text
 * ids in turn.
 */
#include "meta/shop/items/RepresentationModel.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/base/Letters.h"
#include "engine/system/GameInfo.h"
#include "meta/shop/ShopFormatter.h"
#include "settings/balance/ShopItemBalanceData.h"

template <class Enum>
static void ReadNamed(Enum& value, const std::string& name) {
    // An unknown name matches nothing and leaves the value as it was, so the defaults in the class
    // remain.
    for (auto& known : TypeOf<Enum>().enumerators)
        if (EqualsIgnoringCase(known.name, name)) value = Enum(known.number);
}

static Colour ColourOfRecord(const Rgba& colour) {
    return {colour.r, colour.g, colour.b, colour.a};
}

RepresentationModel::RepresentationModel(const ShopItemBalanceData& record, const ResourcesProvider& resources)
    : record(record) {
    auto& look = record.representation;
    if (auto* found = resources.GetIcon(look.icon)) {
        icon = found->sprite;
        iconSize = found->spriteSize;
    }
    if (auto* found = resources.GetIcon(look.widgetIcon)) widgetIcon = found->sprite;
    ReadNamed(widgetBg, look.widgetBg);
    ReadNamed(widgetProg, look.widgetProg);
    ReadNamed(bgPattern, look.bgPattern);
    gradient = resources.GetGradient(look.gradient);
    gradientFrom = ColourOfRecord(look.gradientFrom);
    gradientTo = ColourOfRecord(look.gradientTo);
    updateTexts();
}

void RepresentationModel::updateTexts() {
    // A copy, because the dots are replaced below. For a booster, "a.b" is tried first and then
    // "a_b". A special offer is instead tried with the game's identifier in front.
    auto id = record.id;
    if (ReadTexts(id)) return;
    if (record.type == ShopItemType::Special) ReadTexts(Engine::Game().identifier + "." + id);
    std::ranges::replace(id, '.', '_');
    if (record.type == ShopItemType::Booster) ReadTexts(id);
}

// Overwrites all four texts, even with empty ones. One text that isn't empty is enough for
// success, and ends the search in updateTexts().
bool RepresentationModel::ReadTexts(const std::string& id) {
    title = ShopFormatter::GetTitle(id);
    subtitle = ShopFormatter::GetSubTitle(id);
    description = ShopFormatter::GetDescription(id);
    content = ShopFormatter::GetContent(id);
    return !(title.empty() && subtitle.empty() && description.empty() && content.empty());
}
