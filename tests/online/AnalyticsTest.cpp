/*
 * Checks the text and the routing of the analytics events. Most tests send events through a module
 * that writes to a listener, and compare the lines it heard; two use the real kits and look at
 * their report files or at the error. The rest covers the parts beneath: the log file that is
 * replaced when full, the shortening of lists and the summary of frame rates.
 */
#include "core/GameServices.h"
#include "engine/data/Document.h"
#include "engine/services/AnalyticsFile.h"
#include "engine/system/Files.h"
#include "online/analytics/DailyRewardsStatData.h"
#include "online/analytics/PerformanceAnalytics.h"
#include "online/analytics/RewardStatData.h"
#include "online/analytics/SettingsStateStatData.h"
#include "online/analytics/StatFormat.h"
#include "online/analytics/StatModule.h"
#include "online/kits/AdsStats.h"
#include "online/kits/IIAPService.h"
#include "state/StateGame.h"
#include "state/currencies/CommonRewardModel.h"
#include "support/HeardStats.h"
#include "support/Reports.h"

using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::StartsWith;

namespace {
// The module is built on the listener, so heard must be declared first.
struct AnalyticsTest : StateGame {
    HeardStats heard;
    StatModule stats{heard, balance.data.economyBalanceData};
};
}  // namespace

TEST_F(AnalyticsTest, EachKitGetsItsEventsWithThePlayersProperties) {
    // The 1500 parts are reported as 999 in heroes_tokens, which shows the upper limit.
    state->heroes.At("mage") = {.level = 4, .rating = 2, .name = "mage", .parts = 1500};
    // The hero was written straight into the state, so the settings have to read it again before
    // the character is chosen.
    Runtime::PlayerSettings().Reload();
    Runtime::PlayerSettings().SetCharacter("mage");
    Give("Ring", GearQuality::Common, 1, "mage", GearSlotName::RingRight);
    Give("Pants");
    StatModule real(AdsStats::Stat(), balance.data.economyBalanceData);
    real.ReportStoreOpen("revive");
    real.ReportRateUs(2, true);

    auto hosted = Reports("hosted"), product = Reports("product");
    // The opening of the store goes to one kit only, the rating to both.
    ASSERT_EQ(hosted.size(), 2);
    ASSERT_EQ(product.size(), 1);
    // The same parameters are numbers for one kit and strings for the other.
    EXPECT_EQ(WriteJson(hosted[1]["parameters"]), R"({"rated":1,"count":2,"fps_mean":0})");
    EXPECT_EQ(WriteJson(product[0]["parameters"]), R"({"rated":"1","count":"2","fps_mean":"0"})");
    // Of the two items one is worn: the ring, in the right ring slot, appears as item4, and the
    // slots without an item are empty strings.
    EXPECT_EQ(WriteJson(product[0]["properties"]),
              R"({"level":"1","energy":"30","coins":"0","gems":"5","heroes":"MA,AR","heroes_tokens":"999,0",)"
              R"("hero_levels":"4,1","heroes_stars":"2,1","session_uid":"0","payer":"False","ab_test":"",)"
              R"("events_active":"dungeon0","items_total":"2","items_equipped_num":"1","from_mislead":"0","item1":"",)"
              R"("item2":"","item3":"","item4":"Ring0_Common-1","item5":"","item6":"","attack":"50","health":"400"})");
}

TEST_F(AnalyticsTest, AFullDiskLosesOnlyTheReport) {
    StatModule real(AdsStats::Stat(), balance.data.economyBalanceData);
    auto file = Engine::Files().Path(AnalyticsFile::fileName);
    // A link can't be created where a file exists. On Linux each write to /dev/full fails as on a
    // full disk, so the report is lost and the game goes on with one logged error.
    std::filesystem::remove(file);
    std::filesystem::create_symlink("/dev/full", file);
    real.ReportRateUs(1, false);
    EXPECT_THAT(engine.TakeErrors(), ElementsAre(StartsWith("Cant log event rate_us")));
}

TEST_F(AnalyticsTest, AFullFileReplacesTheOlderOne) {
    // The limit is 4 bytes. "aabb" fills the file and is moved to log.1 when "cc" comes; "ccdd"
    // replaces it there when "ee" comes, so the oldest records are gone.
    for (auto* record : {"aa", "bb", "cc", "dd", "ee"}) Engine::Files().Append("log", record, 4);
    EXPECT_EQ(Engine::Files().Read("log.1"), "ccdd");
    EXPECT_EQ(Engine::Files().Read("log"), "ee");
}

TEST_F(AnalyticsTest, RewardsLeaveOutWhatTheyDoNotHold) {
    DailyRewardsStatData day;
    // Only the coins are set, so the event names no other currency.
    day.id = "1", day.day = 3, day.coins = 50;
    stats.ReportDailyRewardClaimed(day);
    RewardElementBalanceData element;
    element.hardCount = 5;
    element.gears = {{{"Ring0", GearQuality::Rare}}};
    stats.ReportStageRewardClaimed(1, 4, CommonRewardModel(element));
    RewardStatData contents;
    // The entry without a hero's name is left out of hero_tokens.
    contents.HeroTokens = {{"mage", 3}, {"", 1}};
    // Here zeros are written out, unlike in the two rewards above. Both prices come out as 0
    // although the call passes 80 and 10, together with true as its last argument.
    stats.ReportChestClaimed("Big", contents, 80, 10, 0, ChestOrigin::shop, true);
    // A snapshot, taken before the change. Only the setting that differs between the two snapshots
    // is reported.
    SettingsStateStatData before(*state);
    state->settingsData->isSFXOn = false;
    stats.ReportSettingsChanges(before, SettingsStateStatData(*state));
    EXPECT_THAT(heard.Take(), ElementsAre("daily_claimed id=1 day=3 coins=50",
                                          "stage_reward level=1 stage=4 gems=5 item_id=Ring0_Rare_0",
                                          "chest_claimed id=Big energy=0 coins=0 gems=0 hero_tokens=mage:3 "
                                          "gems_price=0 keys_price=0 event_chest_timer=0 origin=shop",
                                          "settings_change setting=sound state=off"));
    // The text ends after 36 characters: 34 letters, the comma and "ñ". That last letter takes two
    // bytes in UTF-8, which must not be torn apart.
    EXPECT_EQ(FormatArray({std::string(34, 'a'), "ñandú"}), std::string(34, 'a') + ",ñ");
}

TEST_F(AnalyticsTest, APurchaseIsReportedThriceAndWithoutAPriceTwice) {
    // A reference into the balance that the module reads, so the changes below reach it.
    auto& item = balance.data.economyBalanceData.shopItems[0];
    item.category = ShopCategory::Gems;
    item.price.fiatId = "gems1";
    item.price.defaultFiatCost = "$4.99";
    // The player paid 5.49 euros. Attribution gets this local price, while revenue is counted with
    // the default price in dollars, 4.99.
    PurchaseData purchase{{"gems1", "EUR", 5.49, "receipt"}, "signature", "main_menu", ""};
    stats.ReportPurchaseComplete(purchase);
    EXPECT_THAT(heard.Take(),
                ElementsAre("attribution purchase_complete id=gems1 af_currency=EUR af_revenue=5.49 af_quantity=1",
                            "revenue gems1=4.99",
                            "purchase_complete product_id=gems1 product_type=Gems local_currency=EUR local_price=5.49 "
                            "usd_default_price=4.99 trigger=main_menu"));
    // With a comma the price can't be read as a number. The revenue event is dropped with an error
    // that names the product, and the other two still go out.
    item.price.defaultFiatCost = "4,99";
    stats.ReportPurchaseComplete(purchase);
    EXPECT_THAT(heard.Take(), ElementsAre(StartsWith("attribution"), StartsWith("purchase_complete")));
    EXPECT_THAT(engine.TakeErrors(), ElementsAre(HasSubstr("gems1")));
}

TEST_F(AnalyticsTest, GearIsReportedWithItsEffects) {
    auto ring = Give("Ring"), pants = Give("Pants", GearQuality::Rare);
    // A fixed id makes the token in the event predictable.
    ring->id = "r";
    // The upgrade cost 10 coins and 0 of the other material. A material of 0 isn't listed, hence
    // mats_num=1.
    stats.ReportEquipItemUpgrade(*ring, 10, 0);
    stats.ReportEquipItemFuse({ring, ring}, *pants);
    EXPECT_THAT(heard.Take(), ElementsAre("item_upgrade id=Ring0_Common-1 token=r type=Ring level=1 max_level=3 "
                                          "rarity=common effects_num=2 effect1=damage effect1_pow=10.00 "
                                          "effect2=critpower effect2_pow=%0.50 mats_num=1 mat1_type=coins mat1_num=10",
                                          EndsWith("effects_num=0 merged_num=2 merged_item1_id=r merged_item1_lvl=1 "
                                                   "merged_item2_id=r merged_item2_lvl=1 merged_rarity=common")));
}

TEST_F(AnalyticsTest, ChangesOfGearAreReported) {
    // The gear reports through the shared services, so the listening module has to be put there.
    GameServices::Instance().statModule = std::make_shared<StatModule>(heard, balance.data.economyBalanceData);
    // The archer already wears pants. Putting on the others must give one item_equipped and no
    // separate event for the pair that is replaced.
    Give("Pants", GearQuality::Common, 1, "archer", GearSlotName::Pants);
    auto pants = Give("Pants");
    // Just enough coins for one upgrade. It also takes 2 of the 5 receipts, which leaves the
    // balance of 3 in the event.
    Runtime::ResourceSettings().coins->SetValue(10);
    Runtime::ResourceSettings().Receipts(GearType::Pants).SetValue(5);
    pants->Equip();
    pants->UpgradeToNextLevel();
    pants->Unequip();
    EXPECT_THAT(heard.Take(),
                ElementsAre(StartsWith("item_equipped"), "material_spend reason=upgrade pants_spend=2 pants_balance=3",
                            StartsWith("currency_spent target=item_upgrade coins=10"),
                            EndsWith("mat2_type=pants_receipt mat2_num=2"), EndsWith("hero=archer")));
}

TEST_F(AnalyticsTest, TheFrameRateIsTheMeanSinceTheLastReport) {
    // The values are sorted first, and the percentile lies between neighbours: 0.95 of the 3 steps
    // is 2.85, so 30 + 0.85 * 10 = 38.5.
    EXPECT_FLOAT_EQ(ReportValue({40, 10, 30, 20}).percent95, 38.5f);
    // Joining summaries keeps the lowest and highest value and averages the percentiles: 10 and 30
    // give 20.
    EXPECT_EQ(ReportValue(std::array{ReportValue({10}), ReportValue({30})}).ToString(),
              "10/20/30[1%-20/95%-20/99%-20]");
    auto& rates = Object::Make("Rates").Add<PerformanceAnalytics>();
    // Plays at 20 frames a second. Reading the mean also starts a new period.
    auto play = [&](int seconds) {
        for (int frame = 0; frame < 20 * seconds; ++frame) engine.engine.Frame(0.05f);
        return rates.GetAndResetFrameMeanFps();
    };
    EXPECT_EQ(play(1), 60) << "nothing is folded yet";
    EXPECT_LT(play(2), 20) << "the first samples are 0";
    EXPECT_NEAR(play(2), 20, 0.1);
    // No frame has passed since the last report, so the former mean is given again instead of a
    // division by zero.
    EXPECT_NEAR(play(0), 20, 0.1);
}
