/*
 * Checks the interface of a battle: numbers above fighters, health bars, the joystick, marks on
 * the ground and the introduction of a boss. The tests of HudTest need no fight: they publish
 * events, change a dummy's health or call a widget, and then read what the widgets show. Many
 * effects take time, so frames must run between a cause and its check. BossTest loads a real level
 * with a boss instead.
 */
#include "abilities/IAbilityEnvironment.h"
#include "abilities/effects/FilledCircle.h"
#include "abilities/owners/ObstacleAbilityEnemy.h"
#include "battle/actors/Arena.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/PlayerInput.h"
#include "battle/level/LevelGame.h"
#include "engine/base/Time.h"
#include "engine/data/Document.h"
#include "engine/draw/Theme.h"
#include "engine/draw/models/ModelView.h"
#include "engine/input/Input.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Text.h"
#include "ui/hud/BossIntro.h"
#include "ui/hud/HealthBarComponent.h"
#include "ui/hud/HitPopupText.h"
#include "ui/hud/Joystick.h"
#include "ui/hud/abilities/ActiveAbilityExecutor.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

/// The interface of a battle, over a field without any fighters.
struct HudTest : LevelGame {
    HudTest() : LevelGame("[{name: Battle, children: [{template: BattleHud}]}]") {
        Engine::Scenes().LoadNow("Map");
        test.Frames();
    }

    // A given template becomes a child of the fighter, as "Bars" does, whose health bar then shows
    // this fighter's health.
    static Dummy& Fighter(const char* template_ = nullptr) {
        auto& object = Object::Make("fighter");
        object.Add<CapsuleCollider>();
        auto& fighter = object.Add<Dummy>();
        if (template_) LoadAsset<Template>(template_)->Copy(&object);
        return fighter;
    }
    // Only publishes the event of a hit, without an attacker. It sets no health itself.
    static void Hit(Combat& to, int value, bool isCritical = false, bool isDeadShot = false) {
        Runtime::EventService().Battle.EnemyHit.Publish(
            {nullptr, &to, value, AttackType::Default, isCritical, isDeadShot, ""});
    }
    // Lists the labels as they are at this moment, so a number disappears from here when its time
    // is over.
    static std::vector<std::string> Words() {
        std::vector<std::string> words;
        for (auto& label : Engine::Scenes().FindFirst<HitPopupText>()->Labels()) words.push_back(label.text);
        return words;
    }
};

}  // namespace

TEST_F(HudTest, AnEnemyFlashesWhenItIsHit) {
    auto& enemy = Fighter();
    auto& body = Object::Make("Body", &enemy.Owner()).Add<ModelView>();
    Hit(enemy, 1);
    // The flash is still strong after 0.1 seconds and must be completely gone 0.25 seconds after
    // the hit.
    test.Seconds(0.1);
    EXPECT_GT(body.flash, 0.8f);
    test.Seconds(0.15);
    EXPECT_EQ(body.flash, 0);
}

TEST_F(HudTest, TheProgressFadesOutForABanner) {
    auto& executor = *Engine::Scenes().FindFirst<ActiveAbilityExecutor>();
    executor.SetCanvasGroupAlpha(0.75f);
    EXPECT_EQ(executor.Owner().FindDeep("Banner")->Find<FadeGroup>()->opacity, 0.75f);
    // The progress gets what the banner leaves: 1 - 0.75 = 0.25.
    EXPECT_EQ(executor.Owner().FindDeep("Progress")->Find<FadeGroup>()->opacity, 0.25f);
}

TEST_F(HudTest, ManySmallHitsAreOneNumber) {
    auto& enemy = Fighter();
    // Twenty hits of 3 add up to one "60". The critical hit keeps its own number, and the deadly
    // shot shows a word instead of 999. Three misses become one "MISS", the healing of 5 and 7
    // becomes "+ 12", and the 9 for the dead fighter isn't shown.
    for (int i = 0; i < 20; ++i) Hit(enemy, 3);
    Hit(enemy, 50, true);
    Hit(enemy, 999, false, true);
    auto& battle = Runtime::EventService().Battle;
    for (int i = 0; i < 3; ++i) battle.MissEnemy.Publish({nullptr, enemy, 7, AttackType::Default, false});
    battle.HealEnemy.Publish({enemy, 5});
    battle.HealEnemy.Publish({enemy, 7});
    auto& dead = Fighter();
    dead.isDie = true;
    battle.HealEnemy.Publish({dead, 9});
    // The texts don't all come in the same frame, so this gives them a sixth of a second.
    test.Frames(10);
    EXPECT_THAT(Words(), UnorderedElementsAre("60", "50!", "DEADSHOT!", "MISS", "+ 12"));
    test.Seconds(2);
    EXPECT_THAT(Words(), IsEmpty());
}

TEST_F(HudTest, NumbersComeOneByOneAndOnlyForThoseWhoAreThere) {
    Dummy* enemies[]{&Fighter(), &Fighter(), &Fighter()};
    // The enemies are hit for 1, 2 and 3, and the last hit is shown first. The 2 would be next,
    // but its enemy is destroyed before its turn, so the 1 follows.
    for (int i = 0; i < 3; ++i) Hit(*enemies[i], i + 1);
    while (Words().empty()) test.Frames();
    EXPECT_THAT(Words(), ElementsAre("3"));
    enemies[1]->Owner().Destroy();
    enemies[2]->Owner().Destroy();  // the number above this enemy stays until the player has had time to read it
    test.Frames(2);
    EXPECT_THAT(Words(), ElementsAre("3", "1"));
}

TEST_F(HudTest, TheBarFollowsAFightersHealth) {
    auto& fighter = Fighter("Bars");
    // Both the full and the current health must be set, as the bar shows their ratio and takes its
    // length from the full health.
    fighter.hp.InitialValue = 300;
    fighter.hp.SetValue(300);
    test.Frames(2);
    auto& bar = *fighter.Owner().FindInChildren<HealthBarComponent>();
    EXPECT_EQ(bar.Owner().Local().scale.x, 3);  // the longer the bar, the higher the full health
    fighter.hp.SetValue(150);
    // After three frames, the bar itself is already at 150 / 300 = 0.5, while the trail is still
    // on its way down from 1 and the bar is jumping.
    test.Frames(3);
    EXPECT_EQ(bar.Full(), 0.5f);
    EXPECT_GT(bar.Trail(), 0.8f);
    EXPECT_GT(std::abs(bar.Jump()), 0);
    test.Seconds(0.5);
    EXPECT_EQ(bar.Trail(), 0.5f);
    EXPECT_EQ(bar.Jump(), 0);
    fighter.hp.SetValue(0);
    test.Seconds(0.5);
    EXPECT_GT(bar.Full(), 0);  // while the fighter is still visible, his bar is never empty
}

TEST_F(HudTest, AQuietBarHasNeitherTrailNorJump) {
    auto& bar = Object::Make("bar").Add<HealthBarComponent>();
    // Sets the fields from YAML, the way a template would describe them.
    Read(ParseYaml("{denyScale: true, denyAnimate: true}", "test"), bar, {.document = "test", .strict = true});
    // This bar has no fighter, so it is told of the loss directly. Losing 50 leaves one half, and
    // the trail is there within three frames instead of gliding down.
    bar.DecreaseHealth(50);
    test.Frames(3);
    EXPECT_EQ(bar.Trail(), 0.5f);
    EXPECT_EQ(bar.Jump(), 0);
}

TEST_F(HudTest, TheStickIsWhereTheFingerCameDown) {
    auto& stick = *Engine::Scenes().FindFirst<Joystick>();
    auto& ring = Rectangle::On(stick.Owner());
    auto& knob = Rectangle::On(*stick.Owner().FindDeep("Knob"));
    glm::vec2 home = ring.Position(), size = Engine::Screen().Size();
    // Publishes what the player's input would. The drag on the screen also becomes a direction on
    // the ground, where its y is z.
    auto steer = [](glm::vec2 drag, glm::vec2 from, bool isTouched) {
        Runtime::EventService().Game.PlayerInputDirectionChanged.Publish({drag, {drag.x, 0, drag.y}, from, isTouched});
    };
    steer({500, 0}, size * 0.25f, true);
    auto corners = ring.WorldCorners();
    // The average of two opposite corners is the centre of the ring, which must be where the
    // finger came down, within one unit.
    EXPECT_LT(glm::distance((corners[0] + corners[2]) * 0.5f, size * 0.25f), 1);
    // The drag of 500 is far longer than the ring is wide, so this is the knob's greatest
    // distance.
    float reach = knob.Position().x;
    EXPECT_GT(reach, 50);
    EXPECT_LT(reach, 140);  // the knob doesn't leave the ring of the joystick
    steer({0, 5}, size * 0.25f, true);
    // The drag is in pixels, but the knob moves in units of a canvas that is 1080 wide. On a
    // screen of 540 pixels, a drag of 5 would move it by 10.
    EXPECT_NEAR(knob.Position().y, 5 * 1080 / size.x, 0.1f);

    Engine::Time().scale = 0;  // time also stops while a popup is open
    steer({0, 0}, {0, 0}, false);
    // A release while time stands still doesn't bring the ring home. The next one, with time
    // running, must do so.
    EXPECT_NE(ring.Position(), home);
    Engine::Time().scale = 1;
    steer({0, 0}, {0, 0}, false);
    EXPECT_EQ(ring.Position(), home);
    EXPECT_EQ(knob.Position(), glm::vec2(0));

    steer({30, 0}, size * 0.25f, true);
    EXPECT_EQ(stick.Direction(), glm::vec2(30, 0));
    // Comes in the middle of a drag: neither the old 30 nor the 40 that follows may remain as a
    // direction.
    Joystick::Allow(false);  // the joystick is also disabled while a boss is introduced
    steer({0, 40}, size * 0.25f, true);
    EXPECT_TRUE(stick.Disabled());
    EXPECT_EQ(stick.Direction(), glm::vec2(0));
}

TEST_F(HudTest, AFingerOnAButtonDoesNotSteer) {
    // The field has no hero, so this adds the component that turns touches into the event below.
    Object::Make("hero").Add<PlayerInput>();
    bool steers = false;
    Runtime::EventService().Game.PlayerInputDirectionChanged.Subscribe([&](auto& now) { steers = now.isTouched; });
    auto press = [&](glm::vec2 place) {
        // Lifts the finger and lets frames pass, so that each press is a new touch and not the
        // continuation of the last one.
        Engine::Input().Release();
        test.Frames(2);
        // The input expects parts of the screen from 0 to 1, so pixels are divided by its size.
        Engine::Input().Move(place / Engine::Screen().Size());
        Engine::Input().Press();
        test.Frames(2);
        return steers;
    };
    // The button's middle is taken from its corners, so the test keeps working when the button is
    // moved.
    auto pause = Engine::Scenes().Find("Map")->Roots()[0]->FindDeep("Pause")->Find<Rectangle>()->WorldCorners();
    EXPECT_FALSE(press((pause[0] + pause[2]) * 0.5f));
    EXPECT_TRUE(press({200, 200}));
}

TEST_F(HudTest, AbilitiesMarkTheGround) {
    auto& battle = Runtime::AbilityEnvironment();
    int id = battle.CreateCircleOnGround({1, 0, 2}, 2, false, nullptr);
    auto* circle = Engine::Scenes().FindFirst<FilledCircle>();
    ASSERT_TRUE(circle);
    // The circle is drawn a tenth larger than asked for: 2 becomes 2.2.
    EXPECT_FLOAT_EQ(circle->radius, 2.2f);
    battle.UpdateCircleOnGround(id, {3, 0, 2}, 0);
    // A progress of 0 still fills a tenth, so the circle is visible from its beginning.
    EXPECT_FLOAT_EQ(circle->fill, 0.1f);
    EXPECT_EQ(circle->center.x, 3);
    // An unknown id must be ignored, and must not create a circle: after the removal below, none
    // is left.
    battle.UpdateCircleOnGround(id + 1, {9, 0, 9}, 1);  // there is no circle with this id
    battle.RemoveCircleOnGround(id);
    EXPECT_FALSE(Engine::Scenes().FindFirst<FilledCircle>());

    ObstacleAbilityEnemy thrower(Object::Make("thrower"));
    thrower.SetBattleSide(BattleSide::Enemy());
    // With a thrower, the colour depends on his side, and changes with it while the circle lies
    // there.
    battle.CreateCircleOnGround({1, 0, 2}, 2, false, &thrower);
    circle = Engine::Scenes().FindFirst<FilledCircle>();
    EXPECT_EQ(circle->Shown(), Engine::Theme()["theirShot"]);
    thrower.SetBattleSide(BattleSide::Player1());
    EXPECT_EQ(circle->Shown(), Engine::Theme()["ally"]) << "he was charmed, and won't strike the hero";
    // The circle must not reach for its thrower any more, but keep the last colour he gave it.
    thrower.Self().Destroy();
    EXPECT_EQ(circle->Shown(), Engine::Theme()["ally"]) << "what he has thrown is still in the air";
}

namespace {

// A level with a single section, in which the boss is the only enemy, so that the test can take
// the first enemy as the boss.
struct BossTest : LevelGame {
    BossTest()
        : LevelGame(R"(
- {template: Battle}
- name: "[Root]"
  MapInfo: {worldObjects: Forest}
  children:
    - name: "[Section 0] - throne"
      template: Section
      SectionTemplate: {size: [10, 16]}
      children: [{name: Boss, at: [0, 0, 4], MapItemEnemy: {data: Warden}}]
)") {}
};

}  // namespace

TEST_F(BossTest, IsNamedWhileEverybodyStandsStill) {
    Engine::Scenes().LoadNow("Map");
    auto* title = Engine::Scenes().FindFirst<BossIntro>(true)->Owner().FindDeep("BossName")->Find<Text>();
    while (title->Value().empty()) test.Frames();
    EXPECT_EQ(title->Value(), "\"The Warden\"");
    EXPECT_EQ(title->Owner().Root().FindDeep("BossBar")->Find<HealthBarComponent>()->Full(), 1);
    // One second after the name has appeared, both are still held. After another second, the
    // introduction must have let both go, the player as well as the boss.
    test.Seconds(1);
    auto& map = *Runtime::OnBattle().LevelController;
    auto& boss = *map.GetEnemies(BattleSide::Enemy()).at(0);
    EXPECT_FALSE(boss.Enabled());
    EXPECT_FALSE(map.Player()->Enabled());
    test.Seconds(1);
    EXPECT_TRUE(boss.Enabled());
    EXPECT_TRUE(map.Player()->Enabled());
}
