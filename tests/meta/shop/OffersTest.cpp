/*
 * Opens small shops written out in YAML and checks which of their items are on offer as time
 * passes and the player's state changes. A test moves the clock with Pass or Restart, reports a
 * trigger, or changes the state and calls UpdateShop, and then reads OnOffer or asks for the
 * current offer of one kind. What the shop has chosen is kept in the saved state, so a choice can
 * outlast an update or a restart, and some tests clear or count those records directly.
 */
#include <fmt/format.h>

#include <set>

#include "engine/text/Terms.h"
#include "meta/conditions/ConditionChecker.h"
#include "meta/rewards/ResourceReward.h"
#include "meta/shop/ShopCalculator.h"
#include "meta/shop/ShopGame.h"
#include "meta/triggers/TriggersModule.h"
#include "settings/flags/ABProviderModule.h"
#include "state/heroes/CharacterProgression.h"
#include "state/heroes/PlayerSettings.h"

using testing::AllOf, testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::IsEmpty,
    testing::IsSupersetOf, testing::Not, testing::SizeIs, testing::StartsWith, testing::_;
using Offers = ShopGame;

/// Defines `count` equal items, whose ids end with their numbers.
static std::string Several(int count, const char* id, const char* fields) {
    std::string items;
    // Doubled braces come out as single ones. Several(2, "deal", "gift: true") gives "- {id:
    // deal0, reward: {}, gift: true}" and the same line for deal1.
    for (int i = 0; i < count; ++i) items += fmt::format("- {{id: {}{}, reward: {{}}, {}}}\n", id, i, fields);
    return items;
}

// Adds the conditions that the items below refer to by name, and must run before the shop reads
// those items. "never" asks for level 99, which the players here haven't passed; the next two
// depend on what else is on offer, and "gift" on whether there is a gift.
static void AddShopConditions(EconomyBalanceData& economy) {
    economy.conditions["never"].levelPassed = 99;
    economy.conditions["otherPrice"].uniqueContent = true;
    economy.conditions["otherHero"].uniqueSpecialOfferTargetHero = true;
    economy.conditions["gift"].giftExist = true;
}

TEST_F(Offers, ShareTwoPlacesThatAnEndedOneKeepsUntilMidnight) {
    Open(R"(
- {id: late, type: Special, specialOfferType: Unique, reward: {}, availability: {priority: 5, availableDuration: 3600}}
- {id: first, type: Special, specialOfferType: Unique, reward: {}, availability: {priority: 1, availableDuration: 3600}}
- {id: close, type: Special, specialOfferType: Unique, reward: {}, availability: {priority: 3, availableDuration: 3600.4}})");
    // The lowest priority numbers win the two places, so "late" with its 5 has to wait.
    EXPECT_THAT(OnOffer(), ElementsAre("first", "close"));
    // The two offers end 0.4 seconds apart, and one refresh serves both. That is why the shop is
    // rebuilt once further down, not twice.
    EXPECT_THAT(Shop().PlannedRefreshes(), SizeIs(1));
    int rebuilds = 0;
    Shop().OnShopRebuild.Subscribe([&] { ++rebuilds; });
    Pass(0.5);
    EXPECT_EQ(rebuilds, 0);
    EXPECT_THAT(Shop().GetAllModelsLog(),
                AllOf(StartsWith("All shopModels:\n######### id: first \n****AvailableModel\n"),
                      HasSubstr("time left percent 49%\n")));
    Pass(0.6);
    // After 0.5 + 0.6 hours both offers are over, yet "late" doesn't move up, because the ended
    // ones still hold their places. Another 15 hours lead past midnight, which frees them.
    EXPECT_THAT(OnOffer(), IsEmpty());
    EXPECT_EQ(rebuilds, 1);
    Pass(15);
    EXPECT_THAT(OnOffer(), ElementsAre("late"));
}

TEST_F(Offers, ComeBackWhenTheClockWasAhead) {
    constexpr double year = 365 * 24;
    Open(R"(
- {id: first, type: Special, specialOfferType: Unique, reward: {}, availability: {availableDuration: 3600}}
- {id: second, type: Special, specialOfferType: Unique, reward: {}, availability: {availableDuration: 3600}}
- {id: slow, category: Chests, reward: {}, availability: {delayBeforeAvailable: 60000}}
- {id: extra, type: Special, specialOfferType: Regular, specialOfferRegularType: Extra, reward: {},
   availability: {availableDuration: 3600}})");
    // Drops what the shop recorded under the right clock and saves that, so that after the restart
    // the offers start with times a year ahead.
    Saved().temporaryOffers = {};
    Saved().availableAfterTime = {};
    Saved().occupiedOfferPlaces = {};
    GameServices::SaveState();
    Restart(year);
    bool hasOne = false;
    // Called for its effect: the extra offer starts now, under the wrong clock. Its record is
    // looked at once the clock has gone back.
    Shop().CurrentSpecialExtra(hasOne);
    Pass(2);
    EXPECT_THAT(OnOffer(), Not(Contains("first")));
    Restart(-year);
    // The saved times now lie about a year in the future. Taken at their word, they would keep
    // both offers away for that year.
    EXPECT_THAT(OnOffer(), IsSupersetOf({"first", "second"}));
    Shop().CurrentSpecialExtra(hasOne);
    EXPECT_LE(Saved().regularOffers.At("extra").coolDownStartTime, TimeUtils::Now());
    Pass(0.2);
    EXPECT_THAT(OnOffer(), Contains("slow"));
}

TEST_F(Offers, NeverHavePartsOfAHeroAtHisLastRank) {
    Open("[{id: parts, category: Chests, reward: {pieces: {count: 4, targetHero: mira}}}]");
    auto& mira = Runtime::PlayerSettings().GetCharacterProgression("mira");
    // Far more parts than she needs don't end the offer; it ends when her rating reaches its
    // maximum.
    mira.MagicParts().SetValue(99);
    Shop().UpdateShop();
    EXPECT_THAT(OnOffer(), ElementsAre("parts")) << "also if she has more than she needs now";
    mira.rating.SetValue(mira.MaxRating());
    Shop().UpdateShop();
    EXPECT_THAT(OnOffer(), IsEmpty());
}

TEST_F(Offers, WaitWithTheBadgeUntilTheShopIsOpened) {
    Open(Several(1, "offer", "type: Special, specialOfferType: Unique, price: {gems: 1}") +
             Several(1, "present", "gift: true, category: DailyDeals, availability: {oneTimePerDay: true}"),
         [](auto& economy) {
             AddShopConditions(economy);
             // Ties the opening of the shop to a statistic that the test can set, so that it can
             // look at the offers before and after.
             economy.conditions["shopOpened"].startCompanyCount = 1;
         });
    auto& services = GameServices::Instance();
    auto giftExists = [&] { return services.conditionChecker->CheckCommon(std::string("gift")).IsSatisfied; };
    EXPECT_THAT(OnOffer(), ElementsAre("present0"));
    // The present is on offer already, but the condition behind the badge must not hold until the
    // shop is open.
    EXPECT_FALSE(giftExists());
    Runtime::PlayerState().statisticData->startCompanyCount = 1;
    services.triggersModule->ReportExternalTrigger("mainMenuFree");
    EXPECT_THAT(OnOffer(), SizeIs(2));
    EXPECT_TRUE(giftExists());
}

TEST_F(Offers, GiftsAndPreBoostersAllHaveTheirDayBeforeOneComesAgain) {
    Open(Several(4, "present", "gift: true, category: DailyDeals") +
             Several(1, "barred", "gift: true, category: DailyDeals, availability: {conditions: [never]}") +
             Several(4, "booster", "preBooster: true, type: Booster, category: DailyDeals"),
         AddShopConditions);
    EXPECT_THAT(OnOffer(), ElementsAre(StartsWith("present")));
    ABProviderModule::ConfigOverride()[ABProviderModule::preboostersEnabled] = true;
    Shop().UpdateShop();
    std::set<std::string> seen;
    for (int day = 1; day <= 6; ++day, Pass(24)) {
        auto today = OnOffer();
        EXPECT_THAT(today, ElementsAre(StartsWith("present"), StartsWith("booster"), _, _));
        seen.insert(today.begin(), today.end());
        // A day shows one present and three boosters. Two days have shown 2 presents and all 4
        // boosters, which makes 6, and four days 4 of each, which makes 8. Had one come again too
        // early, the set would be smaller.
        if (day == 2 || day == 4) EXPECT_EQ(int(seen.size()), 4 + day);
    }
}

TEST_F(Offers, AGiftOfTokensIsForAnotherHeroOnceThatOneHasHisLastRank) {
    Open("[{id: tokens, gift: true, category: DailyDeals, reward: {pieces: {count: 4}}}]");
    auto hero = [] { return Item("tokens").RewardModel.piecesModel.targetHeroName; };
    auto first = hero();
    auto& his = Runtime::PlayerSettings().GetCharacterProgression(first);
    his.rating.SetValue(his.MaxRating());
    // An hour later it is still the same day, so the gift keeps its hero although he can't use the
    // parts any more.
    Pass(1);
    EXPECT_EQ(hero(), first) << "it stays the same all day";
    Pass(24);
    EXPECT_NE(hero(), first);
}

TEST_F(Offers, TooFewOrUnusableOnesEndTheSearch) {
    Open(
        Several(2, "barred", "gift: true, dailyDeal: true, category: DailyDeals, availability: {conditions: [never]}") +
            Several(2, "deal", "dailyDeal: true, category: DailyDeals, availability: {conditions: [otherPrice]}") +
            Several(1, "booster", "preBooster: true, category: DailyDeals"),
        AddShopConditions);
    // There are fewer usable items than places: no gift, one booster, and two deals of which the
    // second fails "otherPrice" once the first is chosen. Each search has to end with what it
    // found instead of trying on for a full set.
    ABProviderModule::ConfigOverride()[ABProviderModule::preboostersEnabled] = true;
    EXPECT_EQ(Shop().CurrentGift(), nullptr);
    EXPECT_THAT(Shop().CurrentPreBoosters(), SizeIs(1));
    auto deals = Shop().CurrentDailyDeals();
    EXPECT_THAT(deals, SizeIs(1)) << "the other is paid in the same way";
    // Asking again on the same day must return the same choice, not a new one.
    EXPECT_EQ(Shop().CurrentDailyDeals(), deals);
}

TEST_F(Offers, RegularOnesAreChosenByDayWeekAndTrigger) {
    const char* regular = "type: Special, category: Chests, specialOfferType: Regular, specialOfferRegularType:";
    Open(Several(2, "daily", fmt::format("{} Daily", regular).c_str()) + fmt::format(R"(
- {{id: weekly, {0} Weekly, reward: {{pieces: {{count: 1, targetHero: mira}}}}, availability: {{canBuyInRowCount: 1}}}}
- {{id: rival, category: Chests, reward: {{pieces: {{count: 1, targetHero: mira}}}}, availability: {{conditions: [otherHero]}}}}
- {{id: extra, {0} Extra, reward: {{}}, availability: {{availableDuration: 60, triggers: [gearFuse, gearFuse]}}}})",
                                                                                     regular),
         AddShopConditions);
    // Starts as true, so that the check below proves that the call has set it to false.
    bool hasOne = true;
    EXPECT_EQ(Shop().CurrentSpecialExtra(hasOne).id, "specialofferdummy");
    EXPECT_FALSE(hasOne);
    for (int i = 0; i < 101; ++i) GameServices::Instance().triggersModule->ReportGearFuse();
    // The extra lists gearFuse twice, so each report adds it twice. 101 reports would make 202
    // entries, but the list stops at 200. Showing the offer then uses up one of them.
    EXPECT_THAT(Saved().triggeredSpecialOffers, SizeIs(200));
    EXPECT_EQ(Shop().CurrentSpecialExtra(hasOne).id, "extra");
    EXPECT_THAT(Saved().triggeredSpecialOffers, SizeIs(199));

    EXPECT_TRUE(Shop().CanBuy(Item("rival")));
    // Asking for the weekly offer is what puts mira's parts on offer, so the rival can be bought
    // before this call and not after it.
    EXPECT_EQ(Shop().CurrentSpecialWeekly(hasOne).id, "weekly");
    EXPECT_FALSE(Shop().CanBuy(Item("rival"))) << "mira's parts are on offer already";
    EXPECT_TRUE(Buy("weekly").isSuccessful);
    EXPECT_FALSE(Buy("weekly").isSuccessful);

    auto today = Shop().CurrentSpecialDaily(hasOne).id;
    EXPECT_EQ(Shop().CurrentSpecialDaily(hasOne).id, today);
    Pass(24);
    EXPECT_NE(Shop().CurrentSpecialDaily(hasOne).id, today);
    Pass(24);
    // Both daily offers have had their day by now, so either may come, and the check looks at the
    // start of the id alone.
    EXPECT_THAT(Shop().CurrentSpecialDaily(hasOne).id, StartsWith("daily")) << "a new round";
}

TEST_F(Offers, RewardsAndPricesFollowThePlayer) {
    Open(R"(
- {id: refill, type: Energy, category: Energy, price: {pricePointer: chest}, reward: {restoreFullEnergy: true}}
- {id: chest, type: Chest, category: Chests, price: {gems: 1}, reward: {lootBoxes: [{Key: 0, Value: {id: trove, isDynamic: true}}]}}
- {id: luck, category: Chests, reward: {coins: {amountFrom: 10, amountTo: 9999, chance: 0.999}}}
- {id: slow, category: Chests, reward: {}, availability: {delayBeforeAvailable: 60000}}
- {id: help, category: Chests, price: {adaptiveGemsPrice: true}, reward: {adaptiveReward: true},
   availability: {conditions: [anyLaggingHero]}})");
    EXPECT_THAT(OnOffer(), ElementsAre("refill", "chest", "luck"));
    EXPECT_EQ(Item("refill").RewardModel.energyAmount, 25);
    // The refill takes its price from the chest. That isn't the 1 gem written there, because the
    // price of a chest with a dynamic box follows its contents: 300 now, and 650 at section 25.
    EXPECT_EQ(Item("refill").PriceModel.priceValue, 300);
    // The range has 9990 amounts, so a second roll would hardly give the same one. The equal
    // amount further down shows that the first roll was kept.
    int changes = 0, rolled = Item("luck").RewardModel.softAmount;
    Item("chest").RewardModel.OnChanged.Subscribe([&] { ++changes; });
    auto listed = ResourceReward::GenerateFromSpecialOffer(Item("chest"));
    Shop().UpdateShop();
    EXPECT_EQ(ResourceReward::GenerateFromSpecialOffer(Item("chest")), listed);

    PlayerState further = Runtime::PlayerState();
    further.miscData.maxSection = 25;
    further.heroes.At("finn").level = 12;
    further.heroes.At("mira").rating = 1;
    Runtime::SetPlayerState(std::make_shared<PlayerState>(further));
    EXPECT_NE(ResourceReward::GenerateFromSpecialOffer(Item("chest")), listed);
    // The UpdateShop before the change of state altered nothing and so must not have raised the
    // event; this one call comes from the new state.
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(Item("chest").PriceModel.price.Value(), "650");
    EXPECT_EQ(Item("luck").RewardModel.softAmount, rolled);
    auto& help = Item("help");
    EXPECT_GT(help.RewardModel.softAmount, 100);
    EXPECT_EQ(int(help.PriceModel.priceValue), help.RewardModel.softAmount / 25);
    // At 25 coins a gem, the 100 coins are worth 4 gems, which leaves 40 of the 44 for the 17
    // parts.
    EXPECT_EQ(ShopCalculator::CalculateAdaptiveGemsPrice({.coinsCount = 100, .pieceData = PieceData{17, ""}}), 44);
    // These are 720 seconds. The delay of 60000 is over by then, so unlike availableDuration it
    // can't be in seconds.
    Pass(0.2);
    EXPECT_THAT(OnOffer(), Contains("slow"));
}

TEST_F(Offers, FaultyOnesAreNamedAndLeftOut) {
    Open(R"(
- {id: gems0, category: Gems, reward: {}, price: {fiat: true, fiatId: one}}
- {id: gems0, category: Gems, reward: {}}
- {id: twin, reward: {}, price: {fiat: true, fiatId: one}}
- {id: empty}
- {id: unseen, reward: {}, price: {adv: true}}
- {id: boxed, reward: {lootBoxes: [{Key: 0, Value: {id: tin}}]}}
- {id: geared, reward: {gears: [{id: Cape}]}}
- {id: asked, reward: {}, availability: {conditions: [whether]}})",
         [](auto& economy) { economy.conditions.erase("shopOpened"); });
    // Takes the errors out of the log, where they would make the test fail. There is one for each
    // bad item, in the order of the list. The first gems0 is good and stays on offer; its error
    // belongs to the second item with that id.
    EXPECT_THAT(test->TakeErrors(),
                ElementsAre(HasSubstr("gems0"), HasSubstr("twin"), HasSubstr("empty"), HasSubstr("unseen"),
                            HasSubstr("boxed"), HasSubstr("geared"), HasSubstr("asked")));
    EXPECT_THAT(OnOffer(), ElementsAre("gems0"));
    // The condition was erased before the shop opened. The shop then counts as not opened, and
    // still offers what it can.
    EXPECT_FALSE(Shop().m_shopOpened.Value());
    Engine::Terms().SetLanguage("German");
    EXPECT_EQ(Item("gems0").RepresentationModel.title, "Handvoll Juwelen");
}
