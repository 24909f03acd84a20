/*
 * Follows rewards from the moment they are granted to the last tap that closes their popup. A
 * chest is paid, granted and saved first; the popup then only shows what has been gained, so a
 * test can look at the save before the animation begins. OpenRewardPopup shows things without
 * granting them, which lets the tests try out cards, slides and numbers of taps with made-up
 * lists. TapThrough walks through such a popup and `closed` counts how often it reports its end,
 * which must happen once even if there was nothing to see. The last tests go the player's way,
 * from a won battle to opened chests and upgrades.
 */
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/base/Time.h"
#include "engine/world/World.h"
#include "game/PlayedGame.h"
#include "meta/rewards/GearHelper.h"
#include "meta/rewards/GiveRewardHelper.h"
#include "meta/rewards/ResourceReward.h"
#include "meta/rewards/RewardItems.h"
#include "meta/rewards/boxes/LootBoxOpener.h"
#include "state/currencies/CommonRewardModel.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/EquipAbility.h"
#include "state/gear/EquipData.h"
#include "state/heroes/CharacterProgression.h"
#include "state/heroes/PlayerSettings.h"
#include "state/records/PlayerState.h"
#include "state/saving/PlayerStateFile.h"
#include "support/Reports.h"
#include "ui/screens/menu/LootReceiveAnimated.h"
#include "ui/screens/rewards/ResourceRewardPopup.h"
#include "ui/screens/rewards/VisualizeClaimHelper.h"

namespace {

class ChestTest : public PlayedGame {
protected:
    ChestTest() { Play("expect scene Main within 5\nwait 0.5"); }

    static const LootBox& Box(const char* name) { return Runtime::UnconventionalResources().ByName(name); }
    static ResourceRewardPopup* Reveal() { return Engine::Scenes().FindFirst<ResourceRewardPopup>(); }
    // Lets a test change the settings of the level being played, which are const otherwise. It has
    // to be called after the level has been opened, since it goes by the current one.
    static LevelInfo& LevelInPlay() {
        return const_cast<LevelInfo&>(Runtime::LevelSettingsProvider().Current().LevelDataToLoad());
    }
    // Returns the base type, so that rewards of different kinds fit into one list.
    template <class Item>
    static std::shared_ptr<IRewardData> Make(auto... arguments) {
        return std::make_shared<Item>(arguments...);
    }
    /// Taps as fast as possible until all rewards have been revealed. Returns the number of taps.
    int TapThrough() {
        int taps = 0;
        // The popup's disappearance ends the loop. The limit of 30 keeps a popup that won't close
        // from hanging the test.
        for (; Reveal() && taps < 30; ++taps) Play("tap ResourceReward/Next");
        return taps;
    }

    // Counts the calls of `closed`. A count shows a missing call as well as a double one.
    int closings = 0;
    std::function<void()> closed = [this] { ++closings; };
};

}  // namespace

TEST_F(ChestTest, AChestIsPaidGrantedAndSavedBeforeItFallsAndThenGivesUpOneThingAfterTheOther) {
    int gone = 0;
    Disposables listening;
    listening += Runtime::EventService().Meta.AfterResourcesReward.Subscribe([&] { ++gone; });
    ASSERT_TRUE(LootBoxOpener::Instance().Open(Box("wooden"), closed, ChestOrigin::main_menu));
    // No frame has passed since the chest was opened, so a player who quits during the animation
    // still has everything.
    auto saved = LoadPlayerState();
    EXPECT_EQ(saved.resources->keys, 0);
    EXPECT_EQ(saved.resources->coins, 130);
    EXPECT_EQ(saved.equipmentData->list.size(), 1u);
    EXPECT_EQ(saved.economyData->GetLootBoxCountByRootName("Wooden"), 1);
    EXPECT_EQ(saved.statisticData->keyChestOpenedCount, 1);
    // The chest opens by itself after the wait. Words shows the same 130 coins as the save, and
    // the bar starts from the old amount and then fills up to 8 of 15.
    Play(R"(
        wait 0.5
        expect sound ChestDrop
        expect text ResourceReward/Title "Wooden chest"
        wait 2.2
        expect sound ChestOpen
        expect text ResourceReward/Words 130
        tap ResourceReward/Next
        wait 0.5
        expect text Bar/Label 0/15
        wait 2
        expect text Bar/Label 8/15
        tap ResourceReward/Next
        expect text ResourceReward/Hint "Tap to continue"
        tap ResourceReward/Next
        expect object ResultSlide/GearRewardPreview
        expect text ResourceReward/Hint "Tap to close"
    )");
    EXPECT_EQ(closings, 0);
    // Only the overview of all rewards is left, and one tap closes it.
    EXPECT_EQ(TapThrough(), 1);
    EXPECT_EQ(closings, 1);
    EXPECT_EQ(gone, 1);
    // The first chest took the last keys, so the second can't be paid and nothing opens.
    EXPECT_FALSE(LootBoxOpener::Instance().Open(Box("wooden"), closed, ChestOrigin::main_menu));
}

TEST_F(ChestTest, EveryTypeHasItsCardAndAllButChestsTheirSlide) {
    RewardList all{
        Make<MetaboostRewardData>("DoubleWinLoot", 1),
        Make<ReceiptRewardData>(GearType::Hat, 2),
        Make<PreboosterRewardData>(std::make_shared<EquipAbility>("MeteorRain", 3)),
        Make<PartRewardData>("mira", 400),
        Make<GearRewardData>(GearHelper::GetGearModel(*GearHelper::FindGear("SunMedallion"), GearQuality::Epic)),
        Make<ChestRewardData>(Box("silver"), 2)};
    for (auto type : {RewardType::Coins, RewardType::Gems, RewardType::Energy, RewardType::Keys})
        all.push_back(Make<SimpleResourceRewardData>(25, type));
    // 1.5 hours are 5,400,000 milliseconds, which the slide must show as "1.5 h".
    static_cast<MetaboostRewardData&>(*all[0]).settings.durationMs = 1.5 * 3'600'000;
    GameSceneManager::OpenRewardPopup(all, closed, "golden");
    // Six rewards above and four resources make ten cards. The chest has no slide of its own,
    // which leaves nine.
    EXPECT_EQ(Reveal()->Owner().FindAllInChildren<BaseRewardPreview>(Object::Look::All).size(), 10u);
    EXPECT_EQ(Reveal()->Owner().FindAllInChildren<BaseRewardSlide>(Object::Look::All).size(), 9u);
    Play(R"(
        tap ResourceReward/Next
        wait 0.6
        expect text ResourceReward/Words "Lasts for 1.5 h"
        tap ResourceReward/Next
        expect text ResourceReward/Name "Hat recipe"
    )");
    // Two taps have led to the second slide. Seven more show the other slides, and the eighth
    // shows all cards together.
    for (int i = 0; i < 8; ++i) Play("tap ResourceReward/Next");
    Play("expect text ChestRewardPreview/Count x2");
    EXPECT_EQ(TapThrough(), 1);
    EXPECT_EQ(Runtime::ResourceSettings().coins->Value(), 0) << "it only shows";
}

TEST_F(ChestTest, TheRevealNeedsOnlyTheTapsForItsSlides) {
    auto one = ResourceReward::GenerateFromCoinsAndKeys(5, 0), two = ResourceReward::GenerateFromCoinsAndKeys(5, 1);
    struct Case {
        RewardList items;
        const char* box;
        int taps;
    };
    // With no box, one tap closes the popup, even if the list is empty. The lone chest in the last
    // case needs no tap at all: the popup closes by itself and must still report it.
    for (auto [items, box, taps] : {Case{{}, "", 1},
                                    {two, "", 1},
                                    {one, "wooden", 3},
                                    {two, "wooden", 5},
                                    {two, "lost", 3},
                                    {{Make<ChestRewardData>(Box("silver"), 1)}, "lost", 0}}) {
        // The counter is shared by all cases, so it starts again at 0.
        closings = 0;
        GameSceneManager::OpenRewardPopup(items, closed, box);
        // The second call must change neither the slides nor the number of closings. It is left
        // out where no tap is needed, because there it would open a popup of its own.
        if (taps > 0) GameSceneManager::OpenRewardPopup(one, closed, "");  // the popup is open already
        // The game stands still while the popup is open and must run again afterwards, also if the
        // popup had nothing to show.
        EXPECT_EQ(Engine::Time().scale, taps > 0 ? 0 : 1);
        test->Frames(2);
        EXPECT_EQ(TapThrough(), taps) << items.size() << " out of " << box;
        EXPECT_EQ(closings, 1);
        EXPECT_EQ(Engine::Time().scale, 1);
        Play("wait 0.5");  // otherwise the next tap would belong to this popup
    }
}

TEST_F(ChestTest, TokensOfAHeroAtHisLastRankCountTowardsNothing) {
    auto& finn = Runtime::PlayerSettings().GetCharacterProgression("finn");
    // At the highest rating there is no next rank to collect for, so the slide gives the number of
    // tokens but no bar.
    finn.rating.SetValue(finn.MaxRating());
    GameSceneManager::OpenRewardPopup({Make<PartRewardData>("finn", 12)}, closed, "golden");
    Play("tap ResourceReward/Next\nwait 0.5\nexpect text ResourceReward/Count 12\nexpect no object ResourceReward/Bar");
}

TEST_F(ChestTest, ManyThingsFitBelowTheTitle) {
    auto ring = Make<GearRewardData>(GearHelper::GetGearModel(*GearHelper::FindGear("IronRing"), GearQuality::Common));
    for (std::size_t count : {12, 13, 20, 24}) {  // five golden chests give up to 24
        SCOPED_TRACE(count);
        // The list holds the same ring many times, which is enough for a question of space.
        // Without a box the cards are shown right away.
        GameSceneManager::OpenRewardPopup(RewardList(count, ring), closed, "");
        Play("wait 0.5");
        // Corner 0 is the lower left and corner 2 the upper right, with y growing upwards. A card
        // is below the title if its corner 2 is lower than the title's corner 0.
        auto cornersOf = [](const Object& object) { return Rectangle::Of(&object)->WorldCorners(); };
        auto& popup = Reveal()->Owner();
        auto title = cornersOf(*popup.FindDeep("Title")), hint = cornersOf(*popup.FindDeep("HintPlate"));
        for (auto* card : popup.FindAllInChildren<BaseRewardPreview>()) {
            auto corners = cornersOf(card->Owner());
            EXPECT_LT(corners[2].y, title[0].y);
            EXPECT_GT(corners[0].y, hint[2].y);
            EXPECT_GT(corners[0].x, 0);
            EXPECT_LT(corners[2].x, Engine::Screen().Size().x);
        }
        TapThrough();
        Play("wait 0.5");
    }
}

TEST_F(ChestTest, WhatIsShownBesideABoxIsNotReportedAsItsContent) {
    // The box itself holds 7 coins. The other 100 are given beside it and may only be added to
    // what is shown.
    auto actions = LootBoxOpener::Calculate({}, {{.coins = 7}});
    RewardList shown{Make<SimpleResourceRewardData>(100, RewardType::Coins),
                     Make<ChestRewardData>(Box("SilverGift"), 1)};
    GameSceneManager::OpenRewardPopup(Box("SilverGift"), actions, shown, {}, ChestOrigin::daily_reward, true);
    EXPECT_TRUE(Reveal()->Owner().FindAllInChildren<BaseRewardPreview>(Object::Look::All).empty()) << "no second chest";
    // The slide shows 100 + 7 as one sum.
    Play("tap ResourceReward/Next\nwait 0.6\nexpect text ResourceReward/Words 107");
    // The sum must not have been written back into the box's own reward, or it would be taken for
    // the content of the chest.
    EXPECT_EQ(static_cast<SimpleResourceRewardData&>(*actions[0].data).Value, 7);
    EXPECT_EQ(std::ranges::count_if(Reports(), [](auto& event) { return event["event"] == "chest_claimed"; }), 1);
    EXPECT_EQ(LoadPlayerState().statisticData->anyChestOpenedCount, 1);
    // This box wasn't paid with keys, so it counts among all opened chests but not among those
    // opened with keys.
    EXPECT_EQ(LoadPlayerState().statisticData->keyChestOpenedCount, 0);
}

TEST_F(ChestTest, ClaimedCardsShakeAwayAndTheirChestIsOnlyShown) {
    CommonRewardModel bundle(RewardElementBalanceData{.softCount = 100, .lootbox = {{.id = "WoodenGift", .count = 1}}});
    // The bundle is granted before anything is shown, and the coins are read after that. The
    // animation that follows must leave them as they are.
    GameServices::Instance().giveRewardHelper->GiveReward(bundle, CurrencyEarnedSources::idle_reward);
    float coins = Runtime::ResourceSettings().coins->Value();
    auto& flights = *Engine::Scenes().FindFirst<LootReceiveAnimated>();
    SpawnedRewards cards;
    // Each reward gets its card here, since the helper shakes away cards that exist already.
    for (auto& item : ResourceReward::GenerateFromCommonRewardBalanceData(bundle))
        cards.push_back({item, RewardPreviews::Load().Make(*item, flights.Owner())});
    int knocks = 0;
    Haptic::Motor().supported = true;
    Disposables listening;
    // The comparison gives 1 for a medium knock and 0 for others, so only the medium ones are
    // counted.
    listening +=
        Haptic::Motor().asked.Subscribe([&](HapticTypes type) { knocks += type == HapticTypes::MediumImpact; });

    VisualizeClaimHelper::ShakeAndEmitResources(cards, bundle, &flights, nullptr, flights, closed);
    // By now the cards have shrunk to nothing, but the chest hasn't come yet. It needs the time
    // that is waited for below.
    test->Seconds(0.8);
    for (auto& card : cards) EXPECT_EQ(card.preview->Owner().Local().scale.x, 0);
    EXPECT_THAT(knocks, testing::AllOf(testing::Ge(15), testing::Le(24)));
    EXPECT_FALSE(Reveal());
    test->Seconds(2.5);
    EXPECT_EQ(closings, 0);
    // More than one tap means that the chest was really opened and revealed its content.
    EXPECT_GT(TapThrough(), 1);
    EXPECT_EQ(closings, 1);
    EXPECT_EQ(Runtime::ResourceSettings().coins->Value(), coins);

    // With nothing to collect and no cards, the callback must still come, or whoever waits for it
    // would be stuck.
    VisualizeClaimHelper::AnimateCollect(CommonRewardModel(RewardElementBalanceData{}), {}, nullptr, nullptr, flights,
                                         closed);
    test->Seconds(0.4);
    EXPECT_EQ(closings, 2);
}

TEST_F(ChestTest, OpeningsLeaveNothingBehind) {
    auto open = [&] {
        LootBoxOpener::Instance().OpenWithoutPrice(Box("SilverGift"), {}, ChestOrigin::shop, true);
        test->Frames(2);
        TapThrough();
        // Gives closing animations time to end, as they would be counted as leftovers.
        test->Seconds(1.5);
        return std::vector{Engine::World().ObjectCount(), Engine::Routines().Count(), Engine::Tweens().Count()};
    };
    // The first opening isn't measured, because it may create things that are kept for later. The
    // second and third must leave equal numbers.
    open();
    auto living = open();
    EXPECT_EQ(open(), living);
}

TEST_F(ChestTest, ANewPlayerWinsOpensHisFirstTwoChestsAndUnlocksTheSecondHero) {
    Play("open TwoFights\nwait 1");  // a short battle, which gives the same keys as the first world
    // The short level takes over the keys of the first world, so the two chests below are paid
    // from what a real first win brings.
    LevelInPlay().keys = Runtime::LevelSettingsProvider().Current().Levels()[0].keys;
    Runtime::PlayerState().miscData.keysBox.reset();  // the player has never opened the menu
    Play(R"(
        fight 60
        expect scene LevelSuccess within 6
        wait 4
        tap Anywhere
        expect scene Main within 3
        wait 8
        tap Onward                      # the next world has shown its abilities
        wait 1
    )");
    // Both chests must be affordable with the keys from that one win, as none are added in
    // between.
    for (int chest = 0; chest < 2; ++chest) {
        Play("tap KeyChest\nexpect scene ResourceReward within 1");
        TapThrough();
        Play("wait 0.3");
    }
    // The second hero is unlocked by his first rank, with the tokens that the two chests held.
    Play("tap HeroesTab\nwait 0.1\ntap Hero2\nwait 0.5\ntap Hero2/RankUp");
    EXPECT_TRUE(Runtime::PlayerSettings().IsCharacterOpened("mira"));
}

TEST_F(ChestTest, TheFirstChestsSufficeForEachKindOfUpgrade) {
    auto open = [&] {
        // The keys are set anew before each chest, because this test is about the content and not
        // about earning the price.
        Runtime::ResourceSettings().keys->SetValue(5);
        Play("tap KeyChest");
        TapThrough();
    };
    open();
    EXPECT_EQ(Runtime::PlayerSettings().GetCharacterProgression("finn").UpgradeLevelIntent(),
              CanUpgradeHeroResult::Success);
    ASSERT_EQ(Runtime::EquipData().Gear().size(), 1u);
    // The pointer stays with this piece when the second chest adds more to the list, so the check
    // below asks about the first one.
    auto socks = Runtime::EquipData().Gear()[0];
    open();
    EXPECT_EQ(Runtime::PlayerSettings().GetCharacterProgression("mira").UpgradeRatingIntent(),
              CanUpgradeRatingResult::Success);
    EXPECT_TRUE(socks->CanUpgrade());
    EXPECT_TRUE(Runtime::EquipData().FuseActionsExist());
}

TEST_F(ChestTest, ALevelAddsWhatItsOwnBoxesHoldButNoGemsAndNoGear) {
    Play("open TwoSections\nwait 3");
    // Set while the battle runs and before it is won, so the additions count for this win. One box
    // with four kinds of content shows which of them are passed on.
    LevelInPlay().additionFixedLootBoxes = {
        {.coins = 10'000, .gems = 9, .parts = {{"bruno", 4}}, .gear = {{"IronRing"}}}};
    auto& has = Runtime::ResourceSettings();
    float gems = has.gems->Value();
    // This level can be won by walking straight up.
    Play("hold Up 5\nexpect scene LevelSuccess within 5\nwait 4\ntap Anywhere\nexpect scene Main within 3");
    // More than the box's 10,000, because the level's own coins come on top.
    EXPECT_GT(has.coins->Value(), 10'000);
    EXPECT_EQ(has.MagicParts("bruno").Value(), 4);
    EXPECT_EQ(has.gems->Value(), gems);
    EXPECT_TRUE(Runtime::EquipData().Gear().empty());
}
