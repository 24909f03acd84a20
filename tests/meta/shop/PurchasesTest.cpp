/*
 * Buys items from small shops written out in YAML and checks what is paid, what is given and what
 * is saved. Buy runs a purchase, with a script for the ad where one is needed, and returns its
 * PurchaseResult. Has shows the resources the player holds now, while LoadPlayerState reads what
 * has been saved, so comparing them tells whether a purchase was saved, and when. The later tests
 * cover limits by day and time zone, boosts, and the packs suggested when a currency runs short.
 */
#include <fmt/format.h>

#include "core/GameServices.h"
#include "meta/ads/AdvModule.h"
#include "meta/rewards/ResourceReward.h"
#include "meta/rewards/RewardItems.h"
#include "meta/shop/InsufficentFlow.h"
#include "meta/shop/SetShopOrigin.h"
#include "meta/shop/ShopGame.h"
#include "online/analytics/RewardStatData.h"
#include "state/gear/EquipData.h"

using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::SizeIs;
using Purchases = ShopGame;

TEST_F(Purchases, TakeThePriceAndGiveTheGoodsOrSayWhatIsLacking) {
    Open(R"(
- {id: gems, type: Gems, category: Gems, price: {coins: 150, gems: 9}, reward: {gems: {amountFrom: 7, amountTo: 7}}}
- {id: dear, type: Coins, category: Coins, price: {gems: 99}, reward: {}}
- {id: once, type: Coins, category: Coins, price: {gems: 1}, availability: {oneTimePerDay: true}, reward: {}})");
    Own(1000, 0);
    auto bought = Buy("gems");
    EXPECT_TRUE(bought.isSuccessful && bought.finallyPurchased);
    EXPECT_EQ(bought.granted.hardAmount, 7);
    // 1000 - 150 = 850: the player has no gems, and the purchase goes through on the coins alone.
    // The saved state is read, so the purchase must have saved itself.
    EXPECT_EQ(LoadPlayerState().resources->coins, 850);
    EXPECT_EQ(LoadPlayerState().resources->gems, 7);
    EXPECT_THAT(Reported("currency_spent"), SizeIs(1));

    // The player must not be able to pay this price by watching an ad.
    GameServices::Ads().CanShow("fallback").SetValue(true);
    auto refused = Buy("dear");
    EXPECT_FALSE(refused.isSuccessful);
    EXPECT_EQ(refused.message, "Not enough gems");
    EXPECT_EQ(refused.insufficentCurrency, Currency::Hard);

    EXPECT_TRUE(Buy("once").isSuccessful);
    EXPECT_TRUE(Item("once").AvailableModel.purchased.Value());
    EXPECT_FALSE(Buy("once").isSuccessful);
    Pass(17);
    EXPECT_TRUE(Buy("once").isSuccessful) << "on the next day";
    // Of the 7 gems, two purchases took 1 each. The refused ones took nothing.
    EXPECT_EQ(Has().gems, 5);
    // An unknown id throws an error that names it, rather than answering with an unsuccessful
    // result.
    EXPECT_THAT(FailureOf([] { Shop().PurchaseIntent("nothing", {}); }), HasSubstr("nothing"));
}

TEST_F(Purchases, AreOneStepWhoseBoxesComeAfterTheAnswerWhateverThatDoes) {
    Open(R"(
- id: bag
  type: Special
  category: Chests
  price: {gems: 10}
  reward:
    gears: [{id: IronRing, quality: Rare}]
    receipts: [{type: Hat, count: 2}, {type: Hat, count: 9}]
    lootBoxes: [{Key: 0, Value: {id: SilverGift, count: 2}}])");
    Own(0, 10);
    // Saves the 10 gems, so that the callback can tell whether the purchase has been saved too
    // early.
    GameServices::SaveState();
    PurchaseResult answer;
    Shop().PurchaseIntent("bag", [&](auto& result) {
        answer = result;
        EXPECT_EQ(Has().coins, 0) << "the boxes are still shut";
        // Of two entries for the same type of receipt, the first one counts: 2, neither 9 nor 11.
        EXPECT_EQ(Has().receipts[GearType::Hat], 2);
        EXPECT_EQ(LoadPlayerState().resources->gems, 10) << "nothing is saved halfway";
        // The callback is foreign code to the purchase. Its error is logged, and the boxes must
        // still be given and the state saved, or the player would have paid for nothing.
        throw Error("the view is broken");
    });
    EXPECT_THAT(test->TakeErrors(), ElementsAre(HasSubstr("the view is broken")));

    int shown = 0;
    for (auto& box : answer.granted.lootboxesModel.lootboxes) {
        shown += RewardStatData::Of(box.LootBoxActions).CoinsCount;
        for (auto& action : box.LootBoxActions) action.Apply();  // the screen that reveals the reward does this too
    }
    EXPECT_GT(shown, 200);
    // The actions had been applied by the purchase itself, so applying them again above must add
    // nothing, or the coins would be twice the sum.
    EXPECT_EQ(Has().coins, shown);
    EXPECT_EQ(LoadPlayerState().resources->coins, shown);
    EXPECT_THAT(Runtime::EquipData().Gear(), SizeIs(3));
    EXPECT_EQ(LoadPlayerState().economyData->GetLootBoxCountByRootName("Silver"), 2);
}

TEST_F(Purchases, CostNothingWhenTheirSavedRollCantBeGiven) {
    Open("- {id: parts, category: Chests, price: {gems: 10}, reward: {pieces: {count: 3}}}");
    Own(0, 10);
    EXPECT_EQ(Item("parts").RewardModel.piecesModel.targetHeroName, "finn") << "the only one of normal quality";
    // Puts gear that doesn't exist into the saved roll, and UpdateShop then makes the item take
    // that roll. The purchase has to fail as a whole, with the gems still there.
    Saved().rolledRewards.At("parts").gearDatas = {{"Retired"}};
    Shop().UpdateShop();
    EXPECT_EQ(FailureOf([] { Shop().PurchaseIntent("parts", {}); }), "Gear Retired not found");
    EXPECT_EQ(Has().gems, 10);
}

TEST_F(Purchases, CollectViewsAcrossARestartAndAreClaimedWithoutAnother) {
    Open(R"(
- {id: cinema0, type: Coins, category: Cinema, price: {adv: true, advPriceCount: 2}, reward: {}}
- {id: cinema1, type: Gems, category: Cinema, price: {adv: true, advPriceCount: 1}, reward: {}})");
    Own(0, 0);
    EXPECT_EQ(Buy("cinema0", "wait 0.5\ntap CloseAd\nwait 0.2").message, "Advertising was interrupted");
    // A view that counts is a success, but not yet a purchase. The one closed early above added
    // nothing, as the price reads 1/2 after the restart.
    auto counted = Buy("cinema0", watch);
    EXPECT_TRUE(counted.isSuccessful && !counted.finallyPurchased);
    Restart();
    EXPECT_EQ(Item("cinema0").PriceModel.price.Value(), "Watch\n1/2");
    // The second view completes the price without giving the goods. The next Buy has no script for
    // an ad and hands them over, and the count goes back to 0.
    EXPECT_FALSE(Buy("cinema0", watch).finallyPurchased);
    EXPECT_EQ(Has().coins, 0);
    EXPECT_TRUE(Buy("cinema0").finallyPurchased);
    EXPECT_EQ(Has().coins, 100);
    EXPECT_EQ(Item("cinema0").PriceModel.adTicketsCount.Value(), 0);
    EXPECT_THAT(Reported("purchase_ad"), SizeIs(1));

    // Even at a price of one view, watching and claiming are two steps.
    EXPECT_FALSE(Buy("cinema1", watch).finallyPurchased);
    EXPECT_TRUE(Buy("cinema1", watch).finallyPurchased);
}

TEST_F(Purchases, AGiftIsFreeOnceAndThenCostsAnAd) {
    Open(R"(
- {id: gift0, gift: true, type: Coins, category: DailyDeals, availability: {oneTimePerDay: true},
   reward: {coins: {amountFrom: 5, amountTo: 5}}})");
    Own(0, 0);
    EXPECT_EQ(Shop().FreeAvailableItemsCount.Value(), 1);
    EXPECT_EQ(Buy("gift0").paidWith, Currency::Free);
    EXPECT_EQ(Shop().FreeAvailableItemsCount.Value(), 0);
    EXPECT_EQ(Buy("gift0", watch).paidWith, Currency::Adv);
    EXPECT_FALSE(Buy("gift0").isSuccessful) << "its ad cools down";
    EXPECT_EQ(Has().coins, 10);
    EXPECT_THAT(Reported("purchase_ad"), SizeIs(1));

    // Without the time server the game has just the device's clock, which a player can set, so a
    // day that passes on it must not bring a new gift.
    Play("timeserver off");
    Pass(24);
    EXPECT_THAT(OnOffer(), IsEmpty()) << "the clock alone brings no gift";
}

TEST_F(Purchases, EachDayHasOneGiftInEveryTimeZone) {
    Open(R"(
- {id: free0, gift: true, category: DailyDeals, availability: {oneTimePerDay: true}, reward: {}}
- {id: free1, gift: true, category: DailyDeals, availability: {oneTimePerDay: true}, reward: {}})");
    for (auto* zone : {"Europe/Berlin", "America/Los_Angeles"}) {
        Engine::Device().SetTimeZone(zone);
        int taken = 0;
        // The 232 hours are 9 days and 16 hours, and ten gifts must come of them in either zone.
        // Two gifts are defined, but one day must not yield both. The free count is asked first,
        // because a gift already taken can be had again for an ad.
        for (int hour = 0; hour < 232; ++hour, Pass(1))
            if (auto offered = OnOffer(); !offered.empty() && Shop().FreeAvailableItemsCount.Value() > 0)
                taken += Buy(offered[0]).isSuccessful;
        EXPECT_EQ(taken, 10) << zone;
    }
}

TEST_F(Purchases, NoChangeOfTheTimeZoneBringsOneADayBackEarlier) {
    Open(R"(
- {id: parts, category: Chests, price: {coins: 1}, availability: {oneTimePerDay: true}, reward: {}})");
    Own(99, 0);
    int bought = 0;
    for (int hour = 0; hour < 24; ++hour, Pass(1))
        for (int west : {12, 6, 0, -6, -14}) {
            // In these names the sign is reversed: Etc/GMT+12 is 12 hours behind UTC and
            // Etc/GMT-14 is 14 hours ahead. Each hour therefore runs from the earliest local date
            // to the latest and then jumps back, which would sell the item again if any change of
            // date were enough.
            Engine::Device().SetTimeZone(fmt::format("Etc/GMT{:+}", west));
            Shop().UpdateShop();
            bought += Buy("parts").isSuccessful;
        }
    EXPECT_EQ(bought, 3) << "yesterday's, today's and tomorrow's, as far as dates reach";
}

TEST_F(Purchases, OneADayCanBeHadAgainAsSoonAsTheDayTurns) {
    Open(R"(
- {id: parts, category: Chests, price: {coins: 1}, availability: {oneTimePerDay: true}, reward: {}})");
    Own(2, 0);
    Buy("parts");
    // The day turns 16 hours after the start. This stops a minute short of it, and the last minute
    // must free the item without a call to UpdateShop.
    Pass(16 - 1 / 60.);
    EXPECT_TRUE(Item("parts").AvailableModel.purchased.Value());
    Pass(1 / 60.);
    EXPECT_FALSE(Item("parts").AvailableModel.purchased.Value());
}

TEST_F(Purchases, OfBoostsAreWrittenDownAndListed) {
    Open(R"(
- id: boost
  type: x2_loot
  category: Cinema
  price: {coins: 1}
  reward:
    metaboosters: [DoubleWinLoot, UnlimitedEnergy, DoubleWinLoot]
    preBoosters: [{Key: 0, Value: {id: Haste, count: 2}}]
    lootBoxes: [{Key: 0, Value: {id: royal, count: 2, displayedCount: 7}}, {Key: 1, Value: {id: sterling}}])");
    Own(1, 0);
    auto list = ResourceReward::GenerateFromSpecialOffer(Item("boost"));
    // The two DoubleWinLoot become one entry with a count of 2. With UnlimitedEnergy, Haste and
    // the two kinds of box that makes 5.
    ASSERT_THAT(list, SizeIs(5));
    auto& boost = dynamic_cast<MetaboostRewardData&>(*list[0]);
    EXPECT_EQ(boost.count, 2);
    EXPECT_EQ(boost.shopConfig, Shop().FindItem("boost"));
    EXPECT_EQ(list[2]->Type(), RewardType::Preboosters);
    // The list shows the count that is given, 2, and not the displayedCount of 7.
    EXPECT_EQ(dynamic_cast<ChestRewardData&>(*list[3]).count, 2);

    auto owned = Runtime::EquipData().Equipment().size();
    Buy("boost");
    EXPECT_TRUE(Saved().metaBoosts.contains("boost"));
    // The two Haste add one piece of equipment, not two, as they share an entry.
    EXPECT_EQ(Runtime::EquipData().Equipment().size(), owned + 5 + 1) << "the boxes' gear, and the pre-booster";
}

TEST_F(Purchases, AShortfallIsCoveredByTheFirstPackThatIsEnough) {
    Open("");
    auto offer = [](ShopItemType type, int amount) {
        auto item = InsufficentFlow::GetSufficentShopItem(type, amount);
        return item ? item->id : "none";
    };
    EXPECT_EQ(offer(ShopItemType::Coins, 1000), "coins0");
    // One coin more than coins0 holds calls for the next pack. If no pack is big enough, or the
    // type has none to suggest, the result is null, which the lambda turns into "none".
    EXPECT_EQ(offer(ShopItemType::Coins, 1001), "coins1");
    EXPECT_EQ(offer(ShopItemType::Gems, 180), "gems1");
    EXPECT_EQ(offer(ShopItemType::Gems, 1600), "none");
    EXPECT_EQ(offer(ShopItemType::Chest, 0), "none");
    EXPECT_THAT(InsufficentFlow::EnergyShopItems(), SizeIs(3));
    Buy("energy0", watch);
    EXPECT_THAT(InsufficentFlow::EnergyShopItems(), SizeIs(2)) << "while its ad cools down";

    Object::Make("Button").Add<SetShopOrigin>().Set(OpenShopOrigin::coins_counter);
    // The origin has to be set before the shop opens, because the report sent on opening contains
    // it.
    Shop().OnOpenShop();
    EXPECT_THAT(WriteJson(Reported("store_open").at(0)), HasSubstr("coins_counter"));
}
