/*
 * Checks how heroes gain levels and ranks, what figures they show and how they are selected.
 * PlayerSettingsSync works out the figures of one hero at a given level and rank,
 * CharacterProgression holds the counters that are paid for and saved, and ResourceSettings holds
 * the coins and parts they use up. The tests act through these and then read `state`, or change
 * `state` and call Reload, so both directions between the counters and the save are covered.
 */
#include "core/events/EventService.h"
#include "state/StateGame.h"
#include "state/heroes/CharacterProgression.h"
#include "state/heroes/CharacterQualityColor.h"
#include "state/heroes/PlayerProgressionTest.h"

using testing::ElementsAre;
using testing::FloatEq;
using testing::HasSubstr;

class Heroes : public StateGame {
protected:
    CharacterProgression& Archer() { return Runtime::PlayerSettings().GetCharacterProgression("archer"); }
    ResourceSettings& resources = Runtime::ResourceSettings();
};

TEST_F(Heroes, TheRankDecidesHowHighTheLevelMayBe) {
    struct {
        // The first two go in, and the other three are expected. Rank 1 allows level 3, so level 7
        // is played as 3, while at rank 2 level 5 stays below the cap of 6.
        int level, rating, isLevel, isRating, maxLevel;
    } cases[] = {{7, 0, 1, 0, 1}, {7, 1, 3, 1, 3}, {5, 2, 5, 2, 6}, {99, 99, 12, 4, 12}};
    for (auto& one : cases) {
        PlayerSettingsSync hero("archer", one.level, one.rating);
        EXPECT_EQ(hero.Level(), one.isLevel);
        EXPECT_EQ(hero.Rating(), one.isRating);
        EXPECT_EQ(hero.MaxLevel(), one.maxLevel);
        EXPECT_EQ(hero.Health(), 100.f * float(one.isLevel));
    }
    // A level that is too high is lowered, but level 0 isn't raised to 1: it throws.
    EXPECT_THAT(FailureOf([] { PlayerSettingsSync("archer", 0, 1); }), HasSubstr("no level 0 of archer"));
    EXPECT_THAT(PlayerSettingsSync("archer", 1, 3).ActiveAbilities(), ElementsAre("ability1", "ability3"));
}

TEST_F(Heroes, LevelsThatTheBalanceLacksStayInTheSave) {
    // Level 7 is above the cap of a rank that the balance knows, so the save is corrected to 3.
    // Rank 5 and level 15 are beyond the balance: the hero plays at level 12, and the save keeps
    // its numbers.
    struct {
        int level, rating, plays, savedLevel, savedRating;
    } cases[] = {{7, 1, 3, 3, 1}, {15, 5, 12, 15, 5}};
    auto& saved = state->heroes.At("archer");
    for (auto& one : cases)
        for (bool isStart : {true, false}) {
            // Set anew on each pass, because the pass before may have corrected the save. One pass
            // reads it by building a progression, the other by Reload.
            saved.level = one.level;
            saved.rating = one.rating;
            if (!isStart) Archer().Reload();
            EXPECT_EQ(isStart ? CharacterProgression("archer").level.Value() : Archer().level.Value(), one.plays);
            EXPECT_EQ(saved.level, one.savedLevel);
            EXPECT_EQ(saved.rating, one.savedRating);
        }
}

TEST_F(Heroes, LevelsAndRanksArePaidForSavedAndTold) {
    std::vector<std::string> told;
    auto& meta = Runtime::EventService().Meta;
    meta.HeroLeveledUp.Subscribe(
        [&](auto& name, int level) { told.push_back(name + " level " + std::to_string(level)); });
    meta.HeroRankedUp.Subscribe([&](auto& name, int rank) { told.push_back(name + " rank " + std::to_string(rank)); });

    EXPECT_EQ(Archer().UpgradeLevelIntent(), CanUpgradeHeroResult::NotEnoughCurrency);
    EXPECT_EQ(Archer().UpgradeRatingIntent(), CanUpgradeRatingResult::NotEnoughParts);
    resources.coins->SetValue(99);  // enough, because the price of 99.9 is rounded down
    EXPECT_EQ(Archer().UpgradeLevelIntent(), CanUpgradeHeroResult::Success);
    EXPECT_EQ(state->resources->coins, 0);
    EXPECT_EQ(state->heroes.At("archer").level, 2);

    // Parts are checked before coins, so with enough parts the answer changes to NotEnoughSoft.
    // The rank then costs 10 parts and 100 coins, which leaves 2 and 50.
    resources.MagicParts("archer").SetValue(12);
    EXPECT_EQ(Archer().UpgradeRatingIntent(), CanUpgradeRatingResult::NotEnoughSoft);
    resources.coins->SetValue(150);
    EXPECT_EQ(Archer().UpgradeRatingIntent(), CanUpgradeRatingResult::Success);
    EXPECT_EQ(state->heroes.At("archer").parts, 2);
    EXPECT_EQ(state->resources->coins, 50);
    EXPECT_THAT(told, ElementsAre("archer level 2", "archer rank 2"));

    // Level 6 is the cap of rank 2, so a higher rank is needed first.
    Archer().level.SetValue(6);
    EXPECT_EQ(Archer().UpgradeLevelIntent(), CanUpgradeHeroResult::CantCauseRatingCup);
    Archer().rating.SetValue(4);
    EXPECT_EQ(Archer().UpgradeRatingIntent(), CanUpgradeRatingResult::AlreadyMaxRating);
}

TEST_F(Heroes, GearAddsToTheFiguresShown) {
    PlayerSettingsSync hero("archer", 2, 1);
    auto bare = hero.GetDetailStats(false, {});
    EXPECT_THAT(bare.dps, FloatEq(20));
    EXPECT_THAT(bare.damage, FloatEq(10));
    // That is 20 + 4 = 24.
    EXPECT_THAT(bare.attackRating, FloatEq(20 + 2 * 20 * 10 / 100.f));

    auto ring =
        // 50 % more damage at level 6 than the basic 10; also 50 % critical power.
        Give("Ring", GearQuality::Common, 6);
    EXPECT_EQ(hero.GetAddStatsValue({ring}).damage, 15);
    auto ringed = hero.GetDetailStats(false, {ring});
    // The ring's 15 is added to the bare 20. Its critical power raises the factor below from 2 to
    // 7, which gives 35 + 24.5 = 59.5.
    EXPECT_THAT(ringed.dps, FloatEq(35));
    EXPECT_THAT(ringed.attackRating, FloatEq(35 + (2 + 5) * 35 * 10 / 100.f));
    // With `true` the figures are those of the next level, here level 3.
    EXPECT_THAT(hero.GetDetailStats(true, {}).dps, FloatEq(30));

    EffectModificator share;
    share.name = "DamageMultiplier";
    share.common = 25;
    auto sharp = std::make_shared<::Gear>();
    sharp->modificators = {share};
    auto sharpRing = std::make_shared<EquipGear>(sharp, GearQuality::Common, 1);
    // A share is taken of the hero's own damage: 20 and a quarter of it make 25, and at the next
    // level 30 becomes 37.5.
    EXPECT_THAT(hero.GetDetailStats(false, {sharpRing}).dps, FloatEq(25));
    EXPECT_THAT(hero.GetDetailStats(true, {sharpRing}).dps, FloatEq(37.5f)) << "of the next level's damage";

    ring->properties = {GearQuality::Epic, 1};
    EXPECT_EQ(hero.GetAddStatsValue({ring}).damage, 1000);
    // The sum must stop at the largest int and not overflow, for one huge ring and for two.
    ring->properties.level = std::numeric_limits<int>::max();
    EXPECT_EQ(hero.GetAddStatsValue({ring, ring}).damage, std::numeric_limits<int>::max());
    EXPECT_EQ(ring->gear->modificators[1].GetDescription(GearQuality::Common, 1), "equip.modifier.CritPower");
    EXPECT_EQ(ring->gear->modificators[1].GetDescription(GearQuality::Great, 1), "");
}

TEST_F(Heroes, OneIsSelectedAndOneMayBePreviewed) {
    std::vector<std::string> told;
    auto& meta = Runtime::EventService().Meta;
    meta.HeroSetAsSelected.Subscribe([&](auto& from, auto& to) { told.push_back(from + " to " + to); });
    auto& heroes = Runtime::PlayerSettings();
    heroes.SetCharacter("mage");
    // Selecting the hero who is selected already is told as well, with the same name twice.
    heroes.SetCharacter("mage");
    EXPECT_EQ(state->character, "mage");
    EXPECT_THAT(told, ElementsAre("archer to mage", "mage to mage"));
    // An unknown hero is refused before anything changes, so the mage stays selected.
    EXPECT_EQ(FailureOf([&] { heroes.SetCharacter("ghost"); }), "CharacterProgression ghost not found");
    EXPECT_EQ(heroes.Character(), "mage");

    heroes.SetPreviewedCharacter("archer");
    EXPECT_EQ(heroes.PreviewedCharacter(), "archer");
    heroes.SetPreviewedCharacter("");
    EXPECT_EQ(heroes.PreviewedCharacter(), "");

    EXPECT_EQ(PlayerSettings::GetQuality("archer"), CharacterQuality::Great);
    EXPECT_EQ(PlayerSettings::GetCharacterAttributes("mage"), nullptr);
}

TEST_F(Heroes, ShowTheirQualityInColour) {
    EXPECT_EQ(CharacterQualityColor::GetColor(CharacterQuality::Normal), (Colour{190 / 255.f, 240 / 255.f, 1}));
    EXPECT_EQ(CharacterQualityColor::GetBackgroundColor(CharacterQuality::Legendary), (Colour{0, 0, 0}));
    EXPECT_EQ(CharacterQualityColor::GetDepthColor(CharacterQuality::Normal), (Colour{0, 0, 1}));
}

TEST_F(Heroes, CanBeLookedUpByDevelopers) {
    std::string text;
    Log::SetListener([&](LogLevel, std::string_view line) { text = line; });
    PlayerProgressionTest::LevelUpIntent(0);
    EXPECT_EQ(text,
              "<b>archer</b>\nis opened: True\nstars: 1 / 4\nlevel: 1 / 3\nabilities: ability1\n"
              "abilities slots: Shield-True\ncan upgrade level: NotEnoughCurrency\ncan upgrade rating: NotEnoughParts");
}

TEST_F(Heroes, RewardsFavourHeroesWhosePartsReachFurther) {
    auto weight = [&](int rating, float parts) {
        resources.MagicParts("archer").SetValue(parts);
        return PlayerSettingsSync("archer", 1, rating).CalculateWeight();
    };
    // The next rank costs 10 parts. Weight grows with parts beyond that price, and at the top
    // rank, where parts have no further use, it is 0.
    EXPECT_EQ(weight(1, 0), 2);
    EXPECT_EQ(weight(1, 10), 2);  // having exactly the price has the same result as having less
    EXPECT_EQ(weight(1, 31), 4);
    EXPECT_EQ(weight(1, 999), 5);
    EXPECT_EQ(weight(4, 999), 0);
}

TEST_F(Heroes, CountersWriteTheSavedStateAndFollowIt) {
    int told = 0;
    resources.OnReceiptsUpdate.Subscribe([&] { ++told; });
    resources.coins->SetValue(12.9f);
    resources.Receipts(GearType::Ring).SetValue(0);
    // The save holds whole coins, so the fraction of 12.9 is cut off.
    EXPECT_EQ(state->resources->coins, 12);
    EXPECT_EQ(told, 1);

    state->resources->coins = 700;
    state->heroes.At("archer") = {.level = 5, .rating = 2, .name = "archer", .parts = 3};
    state->character = "mage";
    // Reload takes the values from the save. It must not write the old counters back over them,
    // which the check of the saved level 5 would reveal.
    resources.Reload();
    Runtime::PlayerSettings().Reload();
    EXPECT_EQ(resources.coins->Value(), 700);
    EXPECT_EQ(resources.MagicParts("archer").Value(), 3);
    EXPECT_EQ(Archer().sync.Level(), 5);
    EXPECT_EQ(state->heroes.At("archer").level, 5);
    EXPECT_EQ(Runtime::PlayerSettings().Character(), "mage");
}

TEST_F(Heroes, FiguresOfOtherLevelsAreKnownBeforehand) {
    // Makes the attack speed equal to the level's number, since health is 100 for each level. The
    // next level of a hero at level 2 then has 3.
    for (auto& row : balance.settings->data.characters[0].levels) row.attackSpeed = row.health / 100;
    PlayerSettingsSync hero("archer", 2, 1);
    // Rank 1 ends at level 3, so for level 2 the next level is also the highest.
    EXPECT_EQ(std::tuple(hero.HealthFirstLevel(), hero.HealthNextLevel(), hero.HealthMaxLevel()),
              std::tuple(100, 300, 300));
    EXPECT_EQ(std::tuple(hero.DamageFirstLevel(), hero.DamageNextLevel(), hero.DamageMaxLevel()),
              std::tuple(10, 30, 30));
    EXPECT_EQ(hero.AttackSpeedNextLevel(), 3);
}

class HeroGifts : public StateGame {};

TEST_F(HeroGifts, RanksAndLevelsCanBeGivenForNothing) {
    auto& heroes = Runtime::PlayerSettings();
    // Read before the gifts, to compare with the health after them.
    float next = PlayerSettingsSync("archer").HealthNextLevel();
    EXPECT_EQ(heroes.CharacterRatingUP("archer"), 2);
    EXPECT_EQ(heroes.CharacterLevelUp("archer"), 2);
    PlayerSettingsSync saved("archer");
    EXPECT_EQ(saved.Health(), next);
    // MaxLevel follows the new rank, so the row is looked up by it and not by a fixed number.
    EXPECT_EQ(saved.HealthMaxLevel(), saved.LevelRow(saved.MaxLevel()).health);
    EXPECT_EQ(saved.AllAbilities().At(2), std::vector{saved.currentCharacterRating().ability});
    EXPECT_EQ(state->resources->coins, 0);
}
