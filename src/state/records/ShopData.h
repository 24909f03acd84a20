/*
 * Holds what the shop must remember between sessions: purchases, cooldowns, rolled rewards and
 * finished payments. ShopData is the root, an optional part of PlayerState, and its maps lead from
 * an item id to a small record. Purchases and cooldowns are kept apart from the contents of a
 * reward, so one id can have entries in several maps. The records don't check or expire anything
 * themselves; that is left to the code that reads them.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/data/Type.h"
#include "settings/schema/GearType.h"

struct OccupiedSlotData {
    std::string id;
    std::int64_t occupiedBeforeStamp = 0;

    SAVED_FIELDS(OccupiedSlotData, id, occupiedBeforeStamp)
};

struct ShopItemPurchasedData {
    std::int64_t purchaseTimeStamp = 0;
    int purchasedCount = 0;
    /// The local date of the purchase if the item can be bought once a day, see TimeUtils::LocalDay.
    int purchaseDay = 0;

    SAVED_FIELDS(ShopItemPurchasedData, purchaseTimeStamp, purchasedCount, purchaseDay)
};

// Shared by seven maps of ShopData, so a field added here is added to the entries of each of them.
struct ShopItemCoolDownStartData {
    std::int64_t coolDownStartTime = 0;
    int purchasedCount = 0;

    SAVED_FIELDS(ShopItemCoolDownStartData, coolDownStartTime, purchasedCount)
};

struct PieceData {
    int count = 0;
    std::string targetHero;

    bool operator==(const PieceData&) const = default;
    SAVED_FIELDS(PieceData, count, targetHero)
};

struct LootboxData {
    std::string id;
    int count = 0;

    bool operator==(const LootboxData&) const = default;
    SAVED_FIELDS(LootboxData, id, count)
};

struct GearShopData {
    std::string id;
    GearQuality quality = GearQuality::Common;

    bool operator==(const GearShopData&) const = default;
    FIELDS(GearShopData, id, quality)
};

struct ReceiptShopData {
    // A default record already names a real type, so `type` alone doesn't tell whether it was
    // filled in; `count` is 0 then.
    GearType type = GearType::Hat;
    int count = 0;

    bool operator==(const ReceiptShopData&) const = default;
    FIELDS(ReceiptShopData, type, count)
};

struct ShopItemRewardData {
    int gemsCount = 0;
    int coinsCount = 0;
    int energyCount = 0;
    std::optional<std::vector<std::string>> metaboostIds;
    std::optional<PieceData> pieceData;
    std::optional<std::vector<LootboxData>> lootboxDatas;
    std::vector<GearShopData> gearDatas;
    std::vector<ReceiptShopData> receiptShopDatas;

    // Compares member by member, lists in their order. An absent optional differs from one that
    // holds an empty list: no `metaboostIds` isn't equal to `metaboostIds` with 0 entries. A new
    // member joins the comparison by itself if its type has ==, but must be added to SAVED_FIELDS
    // by hand.
    bool operator==(const ShopItemRewardData&) const = default;
    SAVED_FIELDS(ShopItemRewardData, gemsCount, coinsCount, energyCount, metaboostIds, pieceData, lootboxDatas,
                 gearDatas, receiptShopDatas)
};

/// The state of the shop. Its maps have item ids as keys, which never contain a ".".
struct ShopData {
    // A list, unlike the maps below, so the container itself doesn't keep an id from occurring
    // twice.
    std::vector<OccupiedSlotData> occupiedOfferPlaces;
    OrderedMap<std::string, ShopItemPurchasedData> purchasedLimited;
    OrderedMap<std::string, ShopItemPurchasedData> purchasedOneTimePerDay;
    OrderedMap<std::string, ShopItemCoolDownStartData> availableAfterTime;
    OrderedMap<std::string, ShopItemCoolDownStartData> temporaryOffers;
    OrderedMap<std::string, ShopItemCoolDownStartData> rolledDailyDeals;
    OrderedMap<std::string, ShopItemCoolDownStartData> rolledPreBoosters;
    /// Boosts that were bought since the last start of the game. The next start activates them and moves them to
    /// `metaboostsData`.
    OrderedMap<std::string, ShopItemCoolDownStartData> metaBoosts;
    OrderedMap<std::string, ShopItemRewardData> rolledRewards;
    OrderedMap<std::string, ShopItemCoolDownStartData> rolledGifts;
    OrderedMap<std::string, ShopItemCoolDownStartData> regularOffers;
    OrderedMap<std::string, int> cinemaData;
    std::vector<std::string> triggeredSpecialOffers;
    std::int64_t specialOffersLastShownTime = 0;
    std::vector<std::string> storeTransactions;  ///< the payments for which the player has got the goods

    SAVED_FIELDS(ShopData, occupiedOfferPlaces, purchasedLimited, purchasedOneTimePerDay, availableAfterTime,
                 temporaryOffers, rolledDailyDeals, rolledPreBoosters, metaBoosts, rolledRewards, rolledGifts,
                 regularOffers, cinemaData, triggeredSpecialOffers, specialOffersLastShownTime, storeTransactions)
};
