/*
 * Plays the ways in which a battle can end: a win, a death with or without a revive, and a game
 * that is closed midway. Each test begins one second into TwoFights, then wounds or kills the hero
 * directly or lets the script fight. What follows is checked in the scenes Revive, LevelFailed and
 * LevelSuccess, and in the coins, gems and level of the player. Most waits sit close to a limit of
 * the game, so changing them can change what a test proves.
 */
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/look/DeathDarkness.h"
#include "battle/level/map/LevelController.h"
#include "core/Runtime.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/draw/arena/IconView.h"
#include "engine/draw/models/ModelView.h"
#include "engine/input/Input.h"
#include "engine/ui/graphics/Text.h"
#include "game/PlayedGame.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/records/PlayerState.h"
#include "support/Shot.h"
#include "ui/hud/EdgeGlow.h"
#include "ui/hud/LowHealthGlow.h"
#include "ui/screens/levelend/PickedItems.h"

namespace {

class EndsTest : public PlayedGame {
protected:
    EndsTest() { Play("expect scene Main within 5\nopen TwoFights\nwait 1"); }
    static Player& Hero() { return *Runtime::OnBattle().LevelController->Player(); }
    /// Lets the first enemy hit the hero.
    static void Strike(int damage) {
        // Needs a living enemy in the section, since at(0) throws on an empty list.
        auto* enemy = Runtime::OnBattle().LevelController->GetAllEnemies().at(0)->Owner().Find<Attacker>();
        Hero().TakeDamage("Claw", enemy, {damage, false, false}, AttackType::Default);
    }
    /// Whether the hero's body changes the picture at this place, which is relative to his feet.
    static bool IsSeenAt(glm::vec3 place) {
        // Takes one picture with the body and one with its opacity at 0, and adds up the
        // differences of the three channels. A change of 0.02 in each gives 0.06, which counts as
        // seen. The opacity is put back to 1, so a body that was half transparent before wouldn't
        // stay so.
        const glm::vec2 pixel = ArenaView::Current()->ToPixels(Hero().Owner().Position() + place);
        auto& body = *Hero().Owner().FindInChildren<ModelView>();
        const Colour with = Shot().At(pixel);
        body.opacity = 0;
        const Colour without = Shot().At(pixel);
        body.opacity = 1;
        return std::abs(with.r - without.r) + std::abs(with.g - without.g) + std::abs(with.b - without.b) > 0.05f;
    }
    static float Gems() { return Runtime::ResourceSettings().gems->Value(); }
};

}  // namespace

TEST_F(EndsTest, AWinPaysWhatItShowsAndLeadsHome) {
    Play("fight 60\nexpect scene LevelSuccess within 6\nwait 4");
    // Read before the tap, which closes the scene. A new player has no coins, so the purse must
    // afterwards equal this number exactly.
    int shown = std::stoi(
        Engine::Scenes().FindFirst<PickedItems>()->Owner().FindDeep("CoinsTile")->FindInChildren<Text>()->Value());
    Play("tap Anywhere\nexpect scene Main within 3\nwait 1");
    EXPECT_GT(shown, 0);
    EXPECT_EQ(Runtime::ResourceSettings().coins->Value(), shown);
    EXPECT_EQ(Runtime::PlayerState().level->current, 1);
    EXPECT_FALSE(Runtime::InBattleNow());
}

TEST_F(EndsTest, ADeadHeroHasLostEvenIfTheLastEnemyDiesAfterHim) {
    auto& level = *Runtime::OnBattle().LevelController;
    // At most 60 seconds of fighting, in steps short enough to stop soon after the last section is
    // reached. The assertion below tells that from running out of rounds.
    for (int i = 0; i < 600 && !level.IsLastSection(); ++i) Play("fight 0.1");
    ASSERT_TRUE(level.IsLastSection());
    Hero().Die();
    Play("wait 0.5");
    // The section is now cleared, but half a second after the hero's death, so the popup for the
    // dead must come and not the win.
    for (auto* enemy : level.GetAllEnemies()) enemy->Die();
    Play("expect scene Revive within 6");
}

TEST_F(EndsTest, TheScreenGlowsWhileTheHeroIsNearlyDead) {
    auto& glow = *Engine::Scenes().FindFirst<LowHealthGlow>()->Owner().Find<EdgeGlow>();
    EXPECT_EQ(glow.colour.a, 0);
    // An eighth of his health is low enough for the glow: of 800 he keeps 100. Once he is dead,
    // the glow must fade again.
    Hero().hp.SetValue(Hero().hp.InitialValue / 8);
    Play("wait 0.5");
    EXPECT_GT(glow.colour.a, 0.2);
    Hero().Die();
    Play("wait 1");
    EXPECT_LT(glow.colour.a, 0.01);
}

TEST_F(EndsTest, TheHeroIsSeenUnderAShot) {
    // The shot is placed on his chest and made wide enough to cover him. If it were drawn over
    // him, hiding the body would change nothing there.
    auto& shot = *LoadAsset<Template>("TheirSnowball")->Copy().FindInChildren<IconView>();
    const glm::vec3 chest{0, 1, 0};
    shot.Owner().SetPosition(Hero().Owner().Position() + chest);
    shot.width = 5;
    EXPECT_TRUE(IsSeenAt(chest));
}

TEST_F(EndsTest, AFallenHeroIsShownForThreeSecondsAndThenWhoStruckHim) {
    auto medal = [] { return Engine::Scenes().Find("Revive")->Roots()[0]->FindDeep("KillerMedal")->IsActive(); };
    // Far more damage than he can bear, dealt by an enemy so that there is a killer to show. The
    // popup may not come at 2.9 seconds but must by 3.4.
    Strike(20000);
    Play("wait 2.9");
    EXPECT_EQ(Engine::Scenes().Find("Revive"), nullptr);
    Play("expect scene Revive within 0.5\nwait 0.3");
    EXPECT_TRUE(medal());
    Play("wait 0.5\ntap Take\nwait 1.5");
}

TEST_F(EndsTest, TheFirstReviveIsFreeTheSecondCostsGemsAndThereIsNoThird) {
    float gems = Gems();
    auto& light = *Engine::Scenes().FindFirst<DeathDarkness>();
    for (int price : {0, Runtime::GameSettings().data.revivePrice}) {
        Hero().Die();
        Play("expect scene Revive within 6\nwait 0.7");
        EXPECT_TRUE(light.IsDark());
        Play("tap Take\nwait 1.5");
        EXPECT_FALSE(light.IsDark());
        EXPECT_FALSE(Hero().isDie);
        // The price is subtracted inside the check, so gems always holds the expected rest:
        // unchanged after the free round, lower by revivePrice after the second.
        EXPECT_EQ(Gems(), gems -= float(price));
        EXPECT_EQ(Engine::Scenes().Find("Revive"), nullptr);
    }
    Hero().Die();
    Play("expect scene LevelFailed within 6\nwait 4\ntap Anywhere\nexpect scene Main within 3");
    EXPECT_EQ(Runtime::PlayerState().level->current, 0);
    EXPECT_GT(Runtime::ResourceSettings().coins->Value(), 0) << "he came some way";
}

TEST_F(EndsTest, AThumbThatStillSteersDecidesNothingAboutTheRevive) {
    Runtime::PlayerState().miscData.firstReviveDone = true;
    // The touch begins before the hero dies and is released over the open popup. Neither may count
    // as a tap on it; the new tap at the end does, and declines the revive.
    Engine::Input().Move({0.5f, 0.15f});
    Engine::Input().Press();
    Hero().Die();
    Play("expect scene Revive within 6\nwait 0.3");
    Engine::Input().Release();
    Play("wait 0.5");
    EXPECT_NE(Engine::Scenes().Find("Revive"), nullptr) << "the touch began before the popup";
    Play("tap Anywhere\nexpect scene LevelFailed within 2");
}

TEST_F(EndsTest, GemsAreSpentOnlyAfterHalfASecond) {
    Runtime::PlayerState().miscData.firstReviveDone = true;
    Hero().Die();
    // The first tap comes 0.2 seconds after the popup and must be ignored. The second comes at
    // about 0.8, beyond the half second, and buys the revive.
    Play("expect scene Revive within 6\nwait 0.2\ntap Take\nwait 0.6");
    EXPECT_TRUE(Hero().isDie);
    Play("tap Take\nwait 1");
    EXPECT_FALSE(Hero().isDie);
}

TEST_F(EndsTest, ReturnTakesTheFreeReviveButSpendsNoGems) {
    // The first round uses up the free revive, which makes the second one cost gems. There the
    // same key must leave him dead.
    for (bool isFree : {true, false}) {
        Hero().Die();
        Play("expect scene Revive within 6\nwait 0.5\nhold Return 0.1\nwait 1.5");
        EXPECT_EQ(Hero().isDie, !isFree);
    }
}

TEST_F(EndsTest, AKilledGameGoesOnInTheSectionWhereItWas) {
    for (int i = 0; i < 600 && Runtime::OnBattle().LevelController->CurrentSectionIndex() == 0; ++i) Play("fight 0.1");
    ASSERT_EQ(Runtime::OnBattle().LevelController->CurrentSectionIndex(), 1);
    Play("leave");
    Start();
    Play("expect scene ContinueGame within 5\nwait 0.5\ntap Continue\nexpect scene world_1 within 3\nwait 1");
    // He left in section 1 but resumes in section 0, well along it, so that he walks through the
    // exit again. The battle also goes on in world_1, though it was begun in TwoFights.
    EXPECT_EQ(Runtime::OnBattle().LevelController->CurrentSectionIndex(), 0);
    EXPECT_GT(Hero().Owner().Position().z, 4) << "before the exit of the section that he had cleared";
}
