#include <fmt/format.h>
#include <set>

#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "engine/draw/Screen.h"
#include "engine/world/Template.h"
#include "game/HomeGame.h"
#include "meta/rewards/goals/AchievementsModule.h"
#include "state/heroes/PreviewAttributes.h"
#include "state/records/PlayerState.h"
#include "ui/screens/heroes/HeroTabController.h"
#include "ui/screens/heroes/abilities/OpenAbilityEffectController.h"
#include "ui/screens/heroes/cards/CardBackdrop.h"
#include "ui/screens/heroes/cards/HeroGradientColorConfig.h"
#include "ui/screens/heroes/cards/HeroLocalizeFormatter.h"
#include "ui/screens/heroes/list/HeroListItem.h"
#include "ui/widgets/tabs/TabButton.h"

namespace {

class HeroesTest : public HomeGame {
protected:
    static FloatVariable& Tokens(const char* hero) { return Runtime::ResourceSettings().MagicParts(hero); }
    static int Badge() { return Named("HeroesTab").Find<TabButton>()->NotificationsCount(); }
    static bool IsRevealing() { return Engine::Scenes().FindFirst<OpenAbilityEffectController>() != nullptr; }
    void OpenCards() { Play("open MainWithCards\nwait 0.3\ntap HeroesTab\nwait 0.5"); }
};

}  // namespace

TEST_F(HeroesTest, EveryHeroHasARowANameAndPictures) {
    Play("tap HeroesTab\nwait 0.1");
    auto heroes = Runtime::GameSettings().allowedCharacters();
    EXPECT_EQ(Named("HeroesPage").FindAllInChildren<HeroListItem>().size(), heroes.size());
    for (auto& hero : heroes) {
        auto& looks = *PlayerSettings::GetCharacterAttributes(hero);
        EXPECT_TRUE(looks.preview && looks.mapIcon && looks.prefPreview) << hero;
        EXPECT_NE(HeroLocalizeFormatter::GetHeroName(hero), "") << hero;
        EXPECT_NE(HeroLocalizeFormatter::GetHeroClass(hero), "") << hero;
        EXPECT_FALSE(AbilityStrip::SyncAbilityData(hero).empty()) << hero;
    }
}

TEST_F(HeroesTest, LevelsFollowEachOtherUpToTheRanksLimit) {
    Coins().SetValue(10'000);
    Play("tap HeroesTab\nwait 0.1\nexpect text HeroHealth 400\nexpect text HealthGain +32");
    auto& finn = Hero("finn");
    while (finn.level.Value() < finn.sync.MaxLevel()) {
        int before = finn.level.Value();
        Play("tap LevelUp");  // the player taps again during the animation of the last tap
        ASSERT_EQ(finn.level.Value(), before + 1);
    }
    Tokens("finn").SetValue(float(finn.PartsToNextRating()));
    Play("expect object RankUpFirst\ntap RankUpFirst\nwait 0.6\ntap RankUpFirst");
    EXPECT_EQ(finn.rating.Value(), 1) << "these taps were meant for more levels";
    Play(fmt::format("wait 1.5\nexpect text HeroHealth {}", int(finn.sync.Health())));
    EXPECT_FALSE(Named("LevelUp").IsActive());
    EXPECT_FALSE(Named("HealthGain").IsActive());
    Tokens("finn").SetValue(0);
    Play("tap RankUpFirst\nexpect scene GlobalMessage within 0.5");
    Tokens("finn").SetValue(float(finn.PartsToNextRating()));
    Play("wait 2.5\ntap RankUpFirst\nexpect object NewRank within 1");
    EXPECT_EQ(finn.rating.Value(), 2);
}

TEST_F(HeroesTest, AnOpenedRowLeavesTheButtonAboveTheListFree) {
    Tokens("selma").SetValue(30);
    Play("tap HeroesTab\nwait 1\nexpect text HeroName Selma\ntap Hero2/Face\nwait 0.5\nexpect text HeroName Mira");
    auto bottom = [](std::string_view name) { return Rectangle::On(Named(name)).WorldCorners()[0].y; };
    auto top = [](std::string_view name) { return Rectangle::On(Named(name)).WorldCorners()[2].y; };
    EXPECT_GT(bottom("FindTokens"), top("Board"));
    Play("drag 0.5,0.3 0.5,0.6 0.3\nwait 1\ntap Hero5/Face\nwait 0.5");
    EXPECT_GE(bottom("Hero5"), top("Tabs"));
}

/// The page scrolls to its top when a hero is unlocked, so other heroes lie where his button was.
TEST_F(HeroesTest, TapsOnAnUnlockedHeroDontReachTheOthers) {
    Tokens("otto").SetValue(100);
    Coins().SetValue(10'000);
    Play("tap HeroesTab\nwait 1");
    auto tapPlace = TapPlaceOf(*Named("Hero7").FindDeep("RankUp"));
    Play("tap Hero7/RankUp\nwait 1");
    float coins = Coins().Value();
    auto tapLevelUp = TapPlaceOf(Named("LevelUp"));
    Play(fmt::format("{0}\nwait 0.4\n{0}\nwait 0.1", tapLevelUp));
    EXPECT_EQ(Coins().Value(), coins) << "the button has only just appeared";
    for (int taps = 0; taps < 8; ++taps) Play(tapPlace + "\nwait 0.2");
    Play("expect no object NewRank\nexpect text HeroName Otto");
}

TEST_F(HeroesTest, OneTapTooManyInTheRhythmOfLevelsOffersNoCoins) {
    Coins().SetValue(float(Hero("finn").sync.ExpToNextLevel()));
    Play("tap HeroesTab\nwait 0.1\ntap LevelUp\nwait 0.5\ntap LevelUp\nwait 0.5");
    EXPECT_EQ(Hero("finn").level.Value(), 2);
    EXPECT_FALSE(IsOpen("BuyItem"));
    for (int taps = 0; taps < 4; ++taps) Play("tap LevelUp\nwait 0.6");
    EXPECT_FALSE(IsOpen("BuyItem")) << "his thumb hasn't rested yet";
    Play("wait 0.4\ntap LevelUp\nexpect scene BuyItem within 0.5");
}

TEST_F(HeroesTest, WhoMayRankUpAWeakHeroIsToldOfHisStrongerOne) {
    Hero("mira").rating.SetValue(2);
    Hero("mira").level.SetValue(10);
    Coins().SetValue(10'000);
    Play("tap HeroesTab\nwait 0.5\nexpect object Hero2/Strongest\ntap Hero1/Face\nwait 0.2");
    EXPECT_FALSE(IsOpen("GlobalMessage")) << "nothing invites him to pay";
    Tokens("finn").SetValue(100);
    Play("tap Hero2/Face\nwait 0.2\ntap Hero1/Face\nexpect scene GlobalMessage within 0.5");
    EXPECT_EQ(Engine::Scenes().Find("GlobalMessage")->Roots().front()->FindInChildren<Text>()->Value(),
              "Mira is stronger than Finn");
    Play("wait 2.5\ntap Hero2/Face\nwait 0.5\ntap Hero2/Choose\nwait 0.5\ntap Hero1/Face\nwait 0.2");
    EXPECT_FALSE(IsOpen("GlobalMessage")) << "he plays her already";
    Play("expect no object Strongest");
}

TEST_F(HeroesTest, ANewFriendIsNotCalledWeakAtOnce) {
    Hero("mira").rating.SetValue(1);
    Play("tap HeroesTab\nwait 0.5\ntap Hero2/Face\nwait 0.5\ntap Hero2/Choose\nwait 0.5\nexpect no object Strongest");
    Hero("finn").level.SetValue(4);
    Play("tap WorldTab\nwait 0.5\ntap HeroesTab\nwait 0.5\nexpect object Hero1/Strongest");
}

TEST_F(HeroesTest, WhatRanksAddToTheAttackStandsBelowIt) {
    Hero("finn").rating.SetValue(2);
    Play("tap HeroesTab\nwait 0.5\nexpect no object RankBonus");
    for (auto& [rank, bonus] : std::map<int, std::string>{{3, "+6%"}, {5, "+12%"}, {6, "+24%"}}) {
        Hero("finn").rating.SetValue(rank);
        Play("tap WorldTab\nwait 0.5\ntap HeroesTab\nwait 0.5\nexpect text RankBonus " + bonus);
    }
}

TEST_F(HeroesTest, ThePageOpensAtTheHeroWhoFights) {
    Hero("mira").rating.SetValue(1);
    Play("tap HeroesTab\nwait 0.5\ntap Hero2/Face\nwait 0.5\nexpect text HeroName Mira\ntap WorldTab\nwait 0.5");
    Play("tap HeroesTab\nwait 0.5\nexpect text HeroName Finn\nexpect no object ChooseShown");
}

TEST_F(HeroesTest, WithGearTooALevelBringsWhatWasPromised) {
    Coins().SetValue(10'000);
    for (auto* gear : {"IronRing", "PatchedPants", "QuickSocks"}) Give(gear, GearQuality::Epic, 20)->Equip();
    auto shown = [](const char* name) { return std::stoi(Named(name).FindInChildren<Text>()->Value()); };
    Play("tap HeroesTab\nwait 0.5");
    int health = shown("HeroHealth") + shown("HealthGain"), attack = shown("HeroAttack") + shown("AttackGain");
    Play("tap LevelUp\nwait 2");
    EXPECT_EQ(shown("HeroHealth"), health);
    EXPECT_EQ(shown("HeroAttack"), attack);
}

TEST_F(HeroesTest, MissingCoinsAreBoughtAndTheHeroIsRaisedOnceForGood) {
    Runtime::ResourceSettings().gems->SetValue(100);
    int price = Hero("finn").sync.ExpToNextLevel();
    Play("tap HeroesTab\nwait 0.1\ntap LevelUp\nwait 0.5\ntap BuyItem/Close\nwait 0.6");
    EXPECT_EQ(Hero("finn").level.Value(), 1);
    Play("tap LevelUp\nwait 0.7\ntap BuyItem/Confirm\nwait 2\nkill");
    EXPECT_FALSE(IsOpen("BuyItem"));
    Start();
    Play("expect scene Main within 5");
    EXPECT_EQ(Hero("finn").level.Value(), 2);
    EXPECT_EQ(Coins().Value(), 1'000 - price);
}

TEST_F(HeroesTest, AnAchievementKnowsAtOnceOfALevelAndOfANewHero) {
    std::set<std::string> done;
    auto listening = GameServices::Instance().achievementsModule->SubscribeAchievementDone(
        [&](auto& chain) { done.insert(chain.id); });
    Coins().SetValue(10'000);
    Play("tap HeroesTab\nwait 0.1\ntap LevelUp\nwait 0.1");
    EXPECT_FALSE(done.contains("levels"));
    Play("tap LevelUp");
    EXPECT_TRUE(done.contains("levels"));
    Runtime::ResourceSettings().MagicParts("mira").SetValue(100);
    done.clear();
    Play("tap Hero2\nwait 0.5\ntap Hero2/RankUp");
    EXPECT_TRUE(done.contains("heroes"));
}

TEST_F(HeroesTest, EachRowTellsWhetherItsHeroCanJoinAndWhatHeNeeds) {
    Tokens("mira").SetValue(15);
    Tokens("bruno").SetValue(20);
    Play("tap HeroesTab\nwait 1\nexpect object Hero2/RankUp\nexpect object Hero3/CanJoin");
    Named("Board").Find<Button>()->Click();  // a tap beside the cards closes the open one
    Play("wait 0.1\nexpect no object Hero2/RankUp\nexpect object Hero2/CanJoin\nexpect no object Hero2/Padlock");
    Play("expect object Hero4/Padlock\ntap Hero4/Face\nwait 0.5\ntap Hero4/RankUp\nexpect sound Refusal");
    Play("expect text GlobalMessage/Words \"Not enough hero tokens\"");
    Coins().SetValue(1'000);
    Play("tap Hero2/CanJoin\nwait 0.1\nexpect text RankRibbon Unlocked!");
    EXPECT_TRUE(Hero("mira").isOpen());
}

TEST_F(HeroesTest, AHeroIsUnlockedRankedUpToAnAbilityChosenAndFights) {
    auto ring = Give("IronRing");
    ring->Equip();
    Play("tap HeroesTab\nwait 0.1\ntap Hero2\nwait 0.1\nexpect text HeroName Mira\nexpect object FindTokens");
    EXPECT_EQ(Badge(), 0);
    Play("tap Hero2/RankUp");
    Named("Hero2").Find<HeroListItem>()->RankUp();
    Play("expect scene GlobalMessage within 1");
    EXPECT_FALSE(Hero("mira").isOpen());

    Coins().SetValue(0);
    Tokens("mira").SetValue(100);
    Play("tap Hero2\nexpect text Hero2/RankUp Unlock");
    Coins().SetValue(10'000);
    EXPECT_EQ(Badge(), 1);
    Play("tap Hero2\ntap Hero2/RankUp\nwait 0.1\nexpect text RankRibbon Unlocked!");
    Play("wait 0.6\nhold Return 0.1\nwait 0.8\nexpect no object NewRank");
    EXPECT_FALSE(IsRevealing()) << "the first rank brings no ability";
    Play("tap Hero2/RankUp\nwait 0.5\ntap AbilityReveal\nwait 1.2");
    ASSERT_TRUE(IsRevealing()) << "a tap doesn't cut it short";
    EXPECT_EQ(Hero("mira").rating.Value(), 2);
    Play("hold Return 0.1\nwait 0.4");
    EXPECT_FALSE(IsRevealing());
    Play("expect text RankRibbon \"Rank 2!\"\nwait 5.5\nexpect no object NewRank");  // closes without a tap
    auto icons = Named("HeroesPage").FindAllInChildren<HeroTabSkillIcon>();
    ASSERT_EQ(icons.size(), 6u) << "one for each rank";
    EXPECT_EQ(icons[1]->group->opacity, 1);
    EXPECT_EQ(icons[2]->group->opacity, 0.4f);

    Play("tap Hero2/Choose\nexpect object Hero2/Chosen\nexpect text HeroName Mira\nexpect no object ChooseShown");
    Play("tap Hero1\ntap ChooseShown\nexpect object Hero1/Chosen\ntap Hero2\ntap ChooseShown\nwait 0.1");
    EXPECT_EQ(Runtime::PlayerSettings().PreviewedCharacter(), "");
    EXPECT_TRUE(ring->IsDressed());
    Play("tap WorldTab\nwait 0.3\ntap Play\nexpect object mira within 5");
}

TEST_F(HeroesTest, TheCardsRaiseAndChooseAndTheGearStaysOn) {
    auto ring = Give("IronRing");
    ring->Equip();
    Runtime::PlayerSettings().CharacterRatingUP("bruno");
    Coins().SetValue(5'000);
    OpenCards();
    std::vector<std::string> order;
    auto cards = Named("HeroCards").FindAllInChildren<HeroPreviewCard>();
    for (auto* card : cards) order.push_back(card->Id());
    order.resize(3);
    EXPECT_THAT(order, testing::ElementsAre("finn", "bruno", "mira"));

    Play("tap LevelUp");
    EXPECT_EQ(Hero("finn").level.Value(), 1) << "only while the next rank could be paid";
    Tokens("bruno").SetValue(100);
    cards[1]->HandleClick();
    int price = Hero("bruno").sync.ExpToNextLevel();
    Play("expect text HeroName Bruno\ntap LevelUp\ntap LevelUp");
    EXPECT_EQ(Hero("bruno").level.Value(), 2) << "the second tap came while an ability waited";
    EXPECT_EQ(Coins().Value(), 5'000 - price);
    Play(
        "expect object AbilityReveal within 2\nwait 1.6\ntap AbilityReveal\nwait 0.4\nexpect text HeroLevel 2\ntap "
        "Choose");
    EXPECT_EQ(Runtime::PlayerState().character, "bruno");
    EXPECT_EQ(ring->owner, "bruno");
    EXPECT_EQ(ring->properties.gearSlotName, GearSlotName::RingLeft);

    cards[2]->HandleClick();
    Play("expect object StillLocked");
    Runtime::PlayerSettings().CharacterRatingUP("selma");
    Play("tap WorldTab");
    EXPECT_TRUE(PlayerSettings::IsCharacterUsed("selma"));
}

TEST_F(HeroesTest, ARevealCanBePlayedAgain) {
    OpenCards();
    Named("HeroCards").Find<HeroTabController>()->AnimateAbilityOpen();
    Play("wait 0.6");
    auto& reveal = *Engine::Scenes().FindFirst<OpenAbilityEffectController>();
    reveal.Restart();
    Play("wait 1\ntap AbilityReveal\nwait 0.5");
    EXPECT_EQ(reveal.Owner().FindAllInChildren<HeroTabSkillIcon>().size(), 1u);
    Play("tap AbilityReveal\nwait 0.3");
    EXPECT_FALSE(IsRevealing());
}

TEST_F(HeroesTest, ABackdropTakesTheColourOfAHeroWhoHasOne) {
    auto& backdrop = LoadAsset<Template>("CardBackdrop")->Copy();
    backdrop.Find<CardBackdrop>()->SetColor(HeroGradientColorConfig::GetBackgroundColor("Ignis"));
    EXPECT_EQ(backdrop.Find<Image>()->colour, (Colour{1, 0.21f, 0.09f, 0.1f}));
    EXPECT_EQ(backdrop.FindDeep("Veil")->Find<Image>()->colour.a, 0.3f);
    EXPECT_EQ(HeroGradientColorConfig::GetDepthColor("finn"), (Colour{0, 0, 0, 1}));
}
