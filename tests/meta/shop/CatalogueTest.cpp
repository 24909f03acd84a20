/*
 * Holds the shop's list of items against rules of balance: each item can be shown, bigger packs
 * are better value, and what can be bought without limit isn't worth more than it costs. The tests
 * open the shop and read the models it has built from the economy data. Two of them also change
 * the player's state and then call UpdateShop, so that the models follow it.
 */
#include "meta/shop/ShopGame.h"
#include "state/currencies/ChestsFormatter.h"
#include "state/currencies/UnconventionalResourcesSettings.h"

using testing::HasSubstr, testing::Not, testing::SizeIs;
using Catalogue = ShopGame;

// If the shop can't sell an item, it logs an error, which also makes these tests fail.
TEST_F(Catalogue, EveryItemCanBeShown) {
    Open("");
    auto& economy = Shop().Context().economy;
    // An item that the shop has left out would be missed by the loop below, so the counts are
    // compared first.
    EXPECT_EQ(Shop().GetShopItems().size(), economy.shopItems.size());
    for (auto& item : Shop().GetShopItems()) {
        SCOPED_TRACE("BalanceData.json: the shop's item " + item->id);
        auto& record = item->ShopItemBalanceData;
        auto& look = item->RepresentationModel;
        EXPECT_THAT(item->id, Not(HasSubstr(".")));
        EXPECT_TRUE(look.icon) << "its icon isn't listed in ResourcesProvider";
        EXPECT_FALSE(look.title.empty() || look.description.empty());
        EXPECT_TRUE(item->Type != ShopItemType::Special || (look.widgetIcon && !look.subtitle.empty()));
        // An optional without a value isn't greater than 0, so a price in real money that has no
        // dollar amount fails here too.
        EXPECT_TRUE(!record.price.fiat || record.price.DefaultDollars() > 0);
        EXPECT_TRUE(record.reward->adaptiveReward || item->RewardModel.CurrentRoll() != ShopItemRewardData())
            << "it gives nothing";
        for (auto& [key, box] : record.reward->lootBoxes) EXPECT_NE(ChestsFormatter::GetShopOpenedTitle(box.id), "");
        for (auto& trigger : record.availability.triggers) EXPECT_TRUE(economy.triggers.contains(trigger));
    }
}

TEST_F(Catalogue, BiggerPacksComeLaterAndAreBetterValue) {
    Open("");
    std::map<ShopCategory, std::pair<int, double>> before;
    for (auto& item : Shop().GetShopItems()) {
        auto& price = item->ShopItemBalanceData.price;
        int amount = item->RewardModel.hardAmount + item->RewardModel.softAmount + item->RewardModel.energyAmount;
        bool isPack = item->Category >= ShopCategory::Gems && item->Category <= ShopCategory::Energy;
        if (!isPack || price.adv) continue;
        double value = amount / price.DefaultDollars().value_or(price.gems);
        // Puts this pack in and takes out the one before it. A category starts with zeros, so its
        // first pack passes if it has anything at all. If 100 for 1 is followed by 250 for 2, both
        // checks pass: the amount rises from 100 to 250, and the value from 100 to 125.
        auto [smaller, worse] = std::exchange(before[item->Category], {amount, value});
        EXPECT_GT(amount, smaller) << item->id << " has less than the pack before it";
        EXPECT_GT(value, worse) << item->id << " is worse value than the pack before it";
    }
    EXPECT_THAT(before, SizeIs(3));
}

/// For each item, compares the price with the greatest possible reward. Both are converted to
/// gems, at the best rate in the shop.
TEST_F(Catalogue, NothingThatCanBeBoughtAtWillPaysForItself) {
    Open("");
    double coinsForGem = Item("coins2").RewardModel.softAmount / double(Item("coins2").PriceModel.priceValue);
    for (int section : {0, 39}) {
        Runtime::PlayerState().miscData.maxSection = section;
        Shop().UpdateShop();
        for (auto& item : Shop().GetShopItems()) {
            auto& reward = item->RewardModel;
            auto currency = item->PriceModel.currency.Value();
            // A canBuyCount of 0 sets no limit. Items sold once a day stay in the check, as that
            // limit is another field.
            if (item->ShopItemBalanceData.availability.canBuyCount != 0) continue;
            if (currency != Currency::Soft && currency != Currency::Hard) continue;
            double back = reward.hardAmount + reward.softAmount / coinsForGem;
            for (auto& box : reward.lootboxesModel.lootboxes) {
                // A box without a link is looked up by its own name, and a count of 0 still makes
                // one box. Its greatest contents are counted, not the average.
                auto& [linked, count] = box.LootBox.settings.overrideContentLink;
                auto& holds =
                    Runtime::UnconventionalResources().ByName(linked.empty() ? box.LootBox.name : linked).settings;
                back += std::max(1, count) * (holds.gems.max + holds.coins.max / coinsForGem);
            }
            double price = item->PriceModel.priceValue / (currency == Currency::Soft ? coinsForGem : 1);
            EXPECT_LE(back, price + 0.001) << item->id;
        }
    }
}

TEST_F(Catalogue, TokensForCoinsAreSoldOnceADay) {
    Open("");
    for (auto& item : Shop().GetShopItems())
        if (item->Type == ShopItemType::MagicParts)
            EXPECT_TRUE(item->ShopItemBalanceData.availability.oneTimePerDay) << item->id;
}

TEST_F(Catalogue, ALaggingHeroIsOfferedCoinsOnlyOnceHeLacksThem) {
    Open("", [](EconomyBalanceData& economy) {
        for (auto& [key, item] : economy.shopItems) item.availability.neverAvailable = item.id != "offerCatchUp";
    });
    PlayerState rich = Runtime::PlayerState();
    rich.miscData.maxSection = 39;
    rich.statisticData->sessionId = 9;
    rich.heroes.At("finn").level = 12;
    rich.heroes.At("mira").rating = 1;
    Runtime::SetPlayerState(std::make_shared<PlayerState>(rich));
    Own(1'000'000, 0);
    // Forgets the offers recorded while the shop opened, so that UpdateShop judges the rich player
    // afresh.
    Saved() = {};
    Shop().UpdateShop();
    EXPECT_FALSE(Buy("offerCatchUp").isSuccessful);
    EXPECT_THAT(OnOffer(), SizeIs(0));
    EXPECT_TRUE(Saved().temporaryOffers.empty()) << "its day hasn't begun";

    Own(0, 0);
    Shop().UpdateShop();
    float price = Item("offerCatchUp").PriceModel.priceValue;
    EXPECT_GE(price, 1);
    Own(1'000'000, int(price));
    // The player is rich again, but the offer made while he had nothing must still sell. It gives
    // 25 coins for a gem, and the division drops the remainder: 1110 coins would make 44.
    EXPECT_EQ(Buy("offerCatchUp").granted.softAmount / 25, int(price)) << "once it is made, it stands";
    EXPECT_EQ(Has().gems, 0);
}
