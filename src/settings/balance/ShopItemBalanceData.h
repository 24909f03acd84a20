/*
 * Models the shop's items as a tree of plain values, with ShopItemBalanceData at its root: what
 * the item gives, what it costs, when it is on offer and how its card looks. Groups of items and
 * the coins cinema have small trees of their own. Each enum is followed by a NAMES list of its
 * enumerators, and each struct ends with a FIELDS list of its members, so an addition belongs in
 * both places. Apart from the conversion of a price text, there is no behaviour here; the defaults
 * describe an item whose data leaves a value out.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "settings/schema/GearType.h"
#include "settings/schema/Rgba.h"

// The last enumerators differ in style from the others, but NAMES repeats them letter for letter,
// so renaming one changes its name there too.
enum class ShopItemType { Energy, Coins, Gems, Special, MagicParts, Chest, x2_loot, unlim_energy, Booster };
NAMES(ShopItemType, Energy, Coins, Gems, Special, MagicParts, Chest, x2_loot, unlim_energy, Booster)
enum class ShopCategory { SpecialOffers, DailyDeals, Chests, Gems, Coins, Energy, Cinema };
NAMES(ShopCategory, SpecialOffers, DailyDeals, Chests, Gems, Coins, Energy, Cinema)
enum class SpecialOfferType { None, Unique, Regular };
NAMES(SpecialOfferType, None, Unique, Regular)
enum class SpecialOfferRegularType { None, Daily, Weekly, Extra };
NAMES(SpecialOfferRegularType, None, Daily, Weekly, Extra)
enum class SpecialOfferCategory { None, Hero, Chest, Bag };
NAMES(SpecialOfferCategory, None, Hero, Chest, Bag)

struct ShopItemPriceBalanceData {
    bool adv = false, fiat = false;
    // Absent means that no discount is given, which a reader can tell from a discount of 0.
    std::optional<float> fiatDiscountFraction;
    int gems = 0, coins = 0;
    // The cost stays a text with its currency sign; DefaultDollars() works on a copy, so this text
    // is left as it is.
    std::string defaultFiatCost, fiatId;
    bool adaptiveGemsPrice = false;
    int advPriceCount = 0;
    std::string pricePointer;  ///< the id of another item, whose price this item has

    std::optional<double> DefaultDollars() const;  ///< the number in a price like "$4.99"
    FIELDS(ShopItemPriceBalanceData, adv, fiat, fiatDiscountFraction, gems, coins, defaultFiatCost, fiatId,
           adaptiveGemsPrice, advPriceCount, pricePointer)
};

// The durations don't share a unit. One hour is 3600 in availableDuration, but 3600000 in
// workDuration and delayBeforeAvailable, so convert before comparing or adding them.
struct ShopItemAvailabilityBalanceData {
    double availableDuration = 0;     ///< how long the offer lasts, in seconds; 0: without such a limit
    double workDuration = 0;          ///< how long a boost lasts according to the shop, in milliseconds
    double delayBeforeAvailable = 0;  ///< how long the player waits for an item that is new to him, in milliseconds
    int canBuyCount = 0, canBuyInRowCount = 0;
    bool oneTimePerDay = false, neverAvailable = false, hided = false;
    int priority = 0;
    std::vector<std::string> conditions, triggers;
    FIELDS(ShopItemAvailabilityBalanceData, availableDuration, workDuration, delayBeforeAvailable, canBuyCount,
           canBuyInRowCount, oneTimePerDay, neverAvailable, hided, priority, conditions, triggers)
};

// The gems, coins and energy of a reward have this form. They aren't optional there, so one that
// is left out looks the same as one with amounts of 0.
struct ShopItemRewardElementBalanceData {
    int amountFrom = 0, amountTo = 0;
    // Because 0 means certainty, a reward can't be switched off through its chance. For example,
    // 0.25 gives it in one of four cases, while 0 and 1 both give it every time.
    double chance = 0;  ///< the chance, from 0 to 1, that the reward is given; 0: it always is
    FIELDS(ShopItemRewardElementBalanceData, amountFrom, amountTo, chance)
};

struct ShopItemRewardPiecesBalanceData {
    int count = 0;
    double chance = 0, rareChances = 0;
    bool onlyForExistingHeroes = false;
    std::string targetHero;
    FIELDS(ShopItemRewardPiecesBalanceData, count, chance, rareChances, onlyForExistingHeroes, targetHero)
};

struct ShopItemLootBoxesPointerBalanceData {
    std::string id;
    bool isDynamic = false;
    int displayedCount = 0, count = 0;
    FIELDS(ShopItemLootBoxesPointerBalanceData, id, isDynamic, displayedCount, count)
};

// Much like GearPointerBalanceData, but its field is called quality instead of gearQuality, so the
// two have different field names and can't stand in for each other.
struct ShopItemGearsPointerBalanceData {
    std::string id;
    GearQuality quality = GearQuality::Common;
    FIELDS(ShopItemGearsPointerBalanceData, id, quality)
};

// Holds a count and a GearType as ScrollPointerBalanceData does, under other field names.
struct ShopItemReceiptsPointerBalanceData {
    int count = 0;
    GearType type = GearType::Hat;
    FIELDS(ShopItemReceiptsPointerBalanceData, count, type)
};

struct ShopItemPreBoosterPointerBalanceData {
    std::string id;
    int count = 0;
    FIELDS(ShopItemPreBoosterPointerBalanceData, id, count)
};

struct ShopItemRewardBalanceData {
    ShopItemRewardElementBalanceData gems, coins, energy;
    ShopItemRewardPiecesBalanceData pieces;
    bool restoreEnergyToGoFight = false, restoreFullEnergy = false;
    std::vector<std::string> metaboosters;
    // Keyed by a number, unlike the gears and receipts, which are plain lists. The keys needn't be
    // consecutive, so go through the entries instead of counting up from 0.
    OrderedMap<int, ShopItemLootBoxesPointerBalanceData> lootBoxes;
    std::vector<ShopItemGearsPointerBalanceData> gears;
    std::vector<ShopItemReceiptsPointerBalanceData> receipts;
    OrderedMap<int, ShopItemPreBoosterPointerBalanceData> preBoosters;
    bool adaptiveReward = false;
    FIELDS(ShopItemRewardBalanceData, gems, coins, energy, pieces, restoreEnergyToGoFight, restoreFullEnergy,
           metaboosters, lootBoxes, gears, receipts, preBoosters, adaptiveReward)
};

/// Names of pictures and colours for the item's card.
struct ShopItemRepresentationBalanceData {
    std::string icon, gradient;
    Rgba gradientFrom, gradientTo;
    std::string widgetBg, widgetProg, widgetIcon, bgPattern;
    bool isExtraWide = false;
    FIELDS(ShopItemRepresentationBalanceData, icon, gradient, gradientFrom, gradientTo, widgetBg, widgetProg,
           widgetIcon, bgPattern, isExtraWide)
};

struct ShopItemBalanceData {
    std::string id, group;
    bool dailyDeal = false, preBooster = false, gift = false;
    ShopItemType type = ShopItemType::Energy;
    ShopCategory category = ShopCategory::SpecialOffers;
    SpecialOfferType specialOfferType = SpecialOfferType::None;
    SpecialOfferCategory specialOfferCategory = SpecialOfferCategory::None;
    SpecialOfferRegularType specialOfferRegularType = SpecialOfferRegularType::None;
    // An item can have no reward at all, so check this before use. The price, availability and
    // representation are always there, if only with their defaults.
    std::optional<ShopItemRewardBalanceData> reward;
    ShopItemPriceBalanceData price;
    ShopItemAvailabilityBalanceData availability;
    ShopItemRepresentationBalanceData representation;
    FIELDS(ShopItemBalanceData, id, group, dailyDeal, preBooster, gift, type, category, specialOfferType,
           specialOfferCategory, specialOfferRegularType, reward, price, availability, representation)
};

/// Conditions that every item of a group shares.
struct ShopItemGroupBalanceData {
    std::vector<std::string> conditions;
    FIELDS(ShopItemGroupBalanceData, conditions)
};

struct CoinsCinemaElementBalanceData {
    int maxSection = 0, coinsCount = 0;
    FIELDS(CoinsCinemaElementBalanceData, maxSection, coinsCount)
};

struct CoinsCinemaProgressionBalanceData {
    std::vector<CoinsCinemaElementBalanceData> ProgressionElements;
    FIELDS(CoinsCinemaProgressionBalanceData, ProgressionElements)
};

struct ShopHelperBalanceData {
    // The member has the same name as its type, so after this declaration the plain name means the
    // member inside this struct.
    CoinsCinemaProgressionBalanceData CoinsCinemaProgressionBalanceData;
    FIELDS(ShopHelperBalanceData, CoinsCinemaProgressionBalanceData)
};
