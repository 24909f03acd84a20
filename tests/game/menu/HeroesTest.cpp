/*
 * Plays the heroes page and its variant with cards: raising levels, unlocking and ranking up
 * heroes, choosing one and showing a new ability. Tests set coins, gems and tokens directly in the
 * resource settings, tap through Play, then compare the shown texts with the heroes' state. The
 * waits in the scripts matter, because numbers count up and reveals run for a while before a tap
 * can end them.
 */
#include <fmt/format.h>
#include <set>

#include "core/GameServices.h"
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
    // Returns the live variable, so a SetValue on it changes what the player owns at once and the
    // page has to react.
    static FloatVariable& Tokens(const char* hero) { return Runtime::ResourceSettings().MagicParts(hero); }
    static int Badge() { return Named("HeroesTab").Find<TabButton>()->NotificationsCount(); }
    // The reveal counts as running for as long as its controller exists in a scene, so it must be
    // removed when it ends, not just hidden.
    static bool IsRevealing() { return Engine::Scenes().FindFirst<OpenAbilityEffectController>() != nullptr; }
    // Opens another main scene, in which the heroes are shown as cards instead of rows.
    void OpenCards() { Play("open MainWithCards\nwait 0.3\ntap HeroesTab\nwait 0.5"); }
};

}  // namespace

TEST_F(HeroesTest, EveryHeroHasARowANameAndPictures) {
    Play("tap HeroesTab\nwait 0.1");
    auto heroes = Runtime::GameSettings().allowedCharacters();
    // The page must have a row for each allowed hero, whether he is unlocked or not.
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
    Play("tap HeroesTab\nwait 0.6\nexpect text HeroHealth 400\nexpect text HealthGain +32");
    auto& finn = Hero("finn");
    // The loop ends at the highest level that the present rank allows. The assertion inside also
    // keeps it from running forever when a tap raises nothing.
    while (finn.level.Value() < finn.sync.MaxLevel()) {
        int before = finn.level.Value();
        Play("tap LevelUp");  // the player taps again during the animation of the last tap
        ASSERT_EQ(finn.level.Value(), before + 1);
    }
    // At the limit the button gives way to the hint to rank up first. The pause lets the health
    // count up to its final value, which is shown without decimals.
    Play(fmt::format("expect object RankUpFirst\nwait 1.5\nexpect text HeroHealth {}", int(finn.sync.Health())));
    EXPECT_FALSE(Named("LevelUp").IsActive());
    EXPECT_FALSE(Named("HealthGain").IsActive());
}

TEST_F(HeroesTest, ASecondTapClosesARowAndTheListScrollsOnlyAfterAChoice) {
    Hero("otto").rating.SetValue(1);
    Tokens("mira").SetValue(100);
    Play("tap HeroesTab\nwait 0.5\nexpect no object Opened\ntap Hero2/Face\nwait 0.1\nexpect object Hero2/RankUp");
    // Closing the row does not end the preview: Mira's name stays on the page.
    Play("tap Hero2/Face\nwait 0.1\nexpect no object Hero2/RankUp\nexpect text HeroName Mira");
    auto& scroll = *Named("HeroesPage").Find<ScrollView>();
    // The list is moved to its far end first, so a jump can be seen: opening a row must leave y
    // below 0.1, and only Choose may bring it back above 0.9.
    scroll.SetNormalized({0, 0});
    Play("wait 0.1\ntap Hero7/Face\nwait 0.6");
    EXPECT_LT(scroll.Normalized().y, 0.1f);
    Play("tap Hero7/Choose\nwait 0.5");
    EXPECT_GT(scroll.Normalized().y, 0.9f);
}

TEST_F(HeroesTest, WithGearTooALevelBringsWhatWasPromised) {
    Coins().SetValue(10'000);
    for (auto* gear : {"IronRing", "PatchedPants", "QuickSocks"}) Give(gear, GearQuality::Epic, 20)->Equip();
    // The gain is shown with a plus sign, which std::stoi accepts: "+32" gives 32.
    auto shown = [](const char* name) { return std::stoi(Named(name).FindInChildren<Text>()->Value()); };
    Play("tap HeroesTab\nwait 0.7");
    // Both sums are taken before the tap, as the gains change with the level. For a health of 400
    // and a gain of 32, the page must show 432 afterwards.
    int health = shown("HeroHealth") + shown("HealthGain"), attack = shown("HeroAttack") + shown("AttackGain");
    Play("tap LevelUp\nwait 2");
    EXPECT_EQ(shown("HeroHealth"), health);
    EXPECT_EQ(shown("HeroAttack"), attack);
}

TEST_F(HeroesTest, MissingCoinsAreBoughtAndTheHeroIsRaisedOnceForGood) {
    Runtime::ResourceSettings().gems->SetValue(100);
    // Read before the level is raised, since the price afterwards is that of the following level.
    int price = Hero("finn").sync.ExpToNextLevel();
    // Closing the offer must buy nothing and leave the hero at level 1.
    Play("tap HeroesTab\nwait 0.6\ntap LevelUp\nwait 0.5\ntap BuyItem/Close\nwait 0.6");
    EXPECT_EQ(Hero("finn").level.Value(), 1);
    Play("tap LevelUp\nwait 0.7\ntap BuyItem/Confirm\nwait 2\nkill");
    EXPECT_FALSE(IsOpen("BuyItem"));
    Start();
    Play("expect scene Main within 5");
    EXPECT_EQ(Hero("finn").level.Value(), 2);
    // The price was taken exactly once from 1,000 coins, and the restart neither repeated nor lost
    // the purchase.
    EXPECT_EQ(Coins().Value(), 1'000 - price);
}

TEST_F(HeroesTest, AnAchievementKnowsAtOnceOfALevelAndOfANewHero) {
    // Declared before the subscription, so the set still exists whenever the callback fills it.
    std::set<std::string> done;
    auto listening = GameServices::Instance().achievementsModule->SubscribeAchievementDone(
        [&](auto& chain) { done.insert(chain.id); });
    Coins().SetValue(10'000);
    Play("tap HeroesTab\nwait 0.6\ntap LevelUp\nwait 0.1");
    EXPECT_FALSE(done.contains("levels"));
    // No wait follows this tap: the second level must complete the achievement in the same moment.
    // The first one was not enough.
    Play("tap LevelUp");
    EXPECT_TRUE(done.contains("levels"));
    Runtime::ResourceSettings().MagicParts("mira").SetValue(100);
    // Emptied so that the last check can only be met by the new hero.
    done.clear();
    Play("tap Hero2\nwait 0.6\ntap Hero2/RankUp");
    EXPECT_TRUE(done.contains("heroes"));
}

TEST_F(HeroesTest, AHeroIsUnlockedRankedUpToAnAbilityChosenAndFights) {
    auto ring = Give("IronRing");
    ring->Equip();
    Play("tap HeroesTab\nwait 0.1\ntap Hero2\nwait 0.1\nexpect text HeroName Mira\nexpect object FindTokens");
    EXPECT_EQ(Badge(), 0);
    // Without tokens the tap brings a message, and the hero stays locked.
    Play("wait 0.5\ntap Hero2/RankUp\nexpect text GlobalMessage/Words \"Not enough hero tokens\" within 1");
    EXPECT_FALSE(Hero("mira").isOpen());

    Coins().SetValue(0);
    Tokens("mira").SetValue(100);
    Play("expect text Hero2/RankUp Unlock");
    Coins().SetValue(10'000);
    // Tokens and coins are both there now, so the tab's badge counts one hero who can be unlocked.
    EXPECT_EQ(Badge(), 1);
    Play("tap Hero2/RankUp\nwait 0.6");
    EXPECT_EQ(Hero("mira").rating.Value(), 1);
    EXPECT_FALSE(IsRevealing()) << "the first rank brings no ability";
    Play("tap Hero2/RankUp\nwait 0.5\ntap AbilityReveal\nwait 1.2");
    ASSERT_TRUE(IsRevealing()) << "a tap doesn't cut it short";
    EXPECT_EQ(Hero("mira").rating.Value(), 2);
    Play("hold Return 0.1\nwait 0.4");
    EXPECT_FALSE(IsRevealing());
    auto icons = Named("HeroesPage").FindAllInChildren<HeroTabSkillIcon>();
    ASSERT_EQ(icons.size(), 6u) << "one for each rank";
    // The icons count from 0 and the ranks from 1, so icon 1 belongs to rank 2, which Mira has,
    // and icon 2 to rank 3, which is still faded.
    EXPECT_EQ(icons[1]->group->opacity, 1);
    EXPECT_EQ(icons[2]->group->opacity, 0.4f);

    Play("tap Hero2/Choose\nexpect object Hero2/Chosen\nexpect text HeroName Mira");
    // Choosing ends the preview, so no previewed hero may be left behind. The ring stays on
    // although the hero has changed.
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
    // Bruno, unlocked above, comes before Mira, who is still locked. Only the first three cards
    // are compared.
    EXPECT_THAT(order, testing::ElementsAre("finn", "bruno", "mira"));

    Play("tap LevelUp");
    EXPECT_EQ(Hero("finn").level.Value(), 1) << "only while the next rank could be paid";
    Tokens("bruno").SetValue(100);
    cards[1]->HandleClick();
    // Read after Bruno's card was selected and before the taps, so it is the price of his first
    // raise.
    int price = Hero("bruno").sync.ExpToNextLevel();
    Play("expect text HeroName Bruno\ntap LevelUp\ntap LevelUp");
    EXPECT_EQ(Hero("bruno").level.Value(), 2) << "the second tap came while an ability waited";
    EXPECT_EQ(Coins().Value(), 5'000 - price);
    Play(
        "expect object AbilityReveal within 2\nwait 1.6\ntap AbilityReveal\nwait 0.4\nexpect text HeroLevel 2\ntap "
        "Choose");
    EXPECT_EQ(Runtime::PlayerState().character, "bruno");
    // The ring passes from finn to the chosen hero and keeps its place on the left hand.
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
    // The reveal is started over after 0.6 seconds. The tap one second later must be ignored, as
    // the time counts from the restart and not from the first start.
    reveal.Restart();
    Play("wait 1\ntap AbilityReveal\nwait 0.5");
    // Playing it again must reuse or replace the icon, since a second one beside it would make the
    // count 2.
    EXPECT_EQ(reveal.Owner().FindAllInChildren<HeroTabSkillIcon>().size(), 1u);
    Play("tap AbilityReveal\nwait 0.3");
    EXPECT_FALSE(IsRevealing());
}

TEST_F(HeroesTest, ABackdropTakesTheColourOfAHeroWhoHasOne) {
    // The colours are set on a copy, which leaves the template as it was for others.
    auto& backdrop = LoadAsset<Template>("CardBackdrop")->Copy();
    backdrop.Find<CardBackdrop>()->SetColor(HeroGradientColorConfig::GetBackgroundColor("Ignis"));
    EXPECT_EQ(backdrop.Find<Image>()->colour, (Colour{1, 0.21f, 0.09f, 0.1f}));
    // The veil has an alpha of 0.3 while the image takes 0.1 with its colour, so the two must not
    // be made equal.
    EXPECT_EQ(backdrop.FindDeep("Veil")->Find<Image>()->colour.a, 0.3f);
    // A hero without colours of his own gets plain opaque black.
    EXPECT_EQ(HeroGradientColorConfig::GetDepthColor("finn"), (Colour{0, 0, 0, 1}));
}
