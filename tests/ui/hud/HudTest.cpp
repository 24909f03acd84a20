#include "abilities/IAbilityEnvironment.h"
#include "abilities/effects/FilledCircle.h"
#include "abilities/owners/ObstacleAbilityEnemy.h"
#include "battle/actors/Arena.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/CombatEvents.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyBoss.h"
#include "battle/actors/hero/PlayerInput.h"
#include "battle/level/LevelGame.h"
#include "engine/base/Time.h"
#include "engine/behaviour/BehaviourTree.h"
#include "engine/data/Document.h"
#include "engine/draw/Theme.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/input/Input.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Text.h"
#include "ui/hud/BossIntro.h"
#include "ui/hud/CharacterUI.h"
#include "ui/hud/HealthBarComponent.h"
#include "ui/hud/HitPopupText.h"
#include "ui/hud/Joystick.h"
#include "ui/hud/abilities/ActiveAbilityExecutor.h"
#include "ui/hud/coins/EarnedCoins.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;
using testing::UnorderedElementsAre;

namespace {

/// The interface of a battle, over a field without any fighters.
struct HudTest : LevelGame {
    HudTest()
        : LevelGame(
              "[{name: Battle, children: [{template: BattleHud, ActiveAbilityExecutor: {levelProgress: Progress}}]}]") {
        Engine::Scenes().LoadNow("Map");
        test.Frames();
    }

    struct HeroDummy : Dummy {
        bool IsPlayer() const override { return true; }
    };
    static Dummy& Fighter(const char* template_ = nullptr) {
        auto& object = Object::Make("fighter");
        object.Add<CapsuleCollider>();
        auto& fighter = object.Add<Dummy>();
        if (template_) LoadAsset<Template>(template_)->Copy(&object);
        return fighter;
    }
    static void Hit(Combat& to, int value, bool isCritical = false, bool isDeadShot = false) {
        Runtime::EventService().Battle.EnemyHit.Publish(
            {nullptr, &to, value, AttackType::Default, isCritical, isDeadShot, ""});
    }
    static std::vector<std::string> Words() {
        std::vector<std::string> words;
        for (auto& label : Engine::Scenes().FindFirst<HitPopupText>()->Labels()) words.push_back(label.text);
        return words;
    }
};

}  // namespace

TEST_F(HudTest, AnEnemyHasOneNumberThatAddsUpHisHits) {
    auto &enemy = Fighter(), &other = Fighter();
    Hit(enemy, 30);
    test.Frames(7);
    Hit(enemy, 42, true);
    Hit(other, 5);
    test.Frames(12);
    EXPECT_THAT(Words(), UnorderedElementsAre("72!", "5"));
    test.Seconds(0.5);
    Hit(enemy, 11);
    test.Frames(10);
    EXPECT_THAT(Words(), Contains("11")) << "the next number takes its place";
    EXPECT_THAT(Words(), Not(Contains("72!")));
}

TEST_F(HudTest, APoisonedEnemyHasOneNumberThatCountsUp) {
    auto& enemy = Fighter();
    for (int second = 0; second < 3; ++second) {
        Runtime::EventService().Battle.EnemyHit.Publish(
            {nullptr, &enemy, 12, AttackType::PassiveEnchantment, false, false, "Poisoned"});
        test.Seconds(1);
    }
    EXPECT_THAT(Words(), ElementsAre("36"));
}

TEST_F(HudTest, AnOlderNumberMakesWayForANewerOne) {
    Object::Make("view").Add<ArenaView>();
    auto& enemy = Fighter();
    for (int value : {200, 201, 202}) {
        Runtime::EventService().Battle.HealEnemy.Publish({enemy, value});
        test.Frames(10);
    }
    test.Frames(12);
    auto& labels = Engine::Scenes().FindFirst<HitPopupText>()->Labels();
    ASSERT_EQ(labels.size(), 3u);
    EXPECT_GT(labels[0].lift, 0.3f);
    EXPECT_EQ(labels[2].lift, 0);
}

TEST_F(HudTest, TheHerosNumberIsDrawnOverThoseOfHisEnemies) {
    auto& hero = Object::Make("hero").Add<HeroDummy>();
    Runtime::EventService().Battle.PlayerHit.Publish({nullptr, &hero, 1090, AttackType::Default, false, false, ""});
    test.Frames(8);
    Hit(Fighter(), 4144);
    test.Frames(8);
    EXPECT_THAT(Words(), ElementsAre("4144", "1090"));
}

TEST_F(HudTest, TheHerosNumberNeverCoversHisHealth) {
    auto& view = Object::Make("view").Add<ArenaView>();
    auto& banner = *Engine::Scenes().Find("Map")->Roots()[0]->FindDeep("Banner");
    const float bannerEnd = 1 - Rectangle::Of(&banner)->WorldCorners()[0].y / Engine::Screen().Size().y;
    banner.Find<FadeGroup>()->opacity = 1;
    auto& hero = Object::Make("hero").Add<HeroDummy>();
    auto& texts = *Engine::Scenes().FindFirst<HitPopupText>();
    for (float x : {0.3f, 0.7f})
        for (float below : {0.03f, 0.4f}) {  // the health bar is close below the banner, or far from it
            hero.Owner().SetPosition(view.ToGround({x, 1 - bannerEnd - below}));
            Runtime::EventService().Battle.PlayerHit.Publish(
                {nullptr, &hero, 323, AttackType::Default, false, false, ""});
            for (int frame = 0; frame < 40; ++frame) {
                test.Frames();
                if (texts.Labels().empty()) continue;
                const glm::vec2 health = glm::vec2(1.8f, 0.7f) * view.PixelsPerUnit();
                const Rect bar{view.ToPixels(hero.Owner().Position()) - health * glm::vec2(0.5f, 1), health};
                auto& number = texts.Labels().back();
                Rect shown = texts.Shown(view, number, number.scale);
                shown.size.y *= 0.8f;  // below the digits, the line is empty
                ASSERT_TRUE(shown.Common(bar).IsEmpty()) << x << " " << below << " " << frame;
                if (below > 0.1f) EXPECT_EQ(number.beside, 0);
            }
            ASSERT_FALSE(texts.Labels().empty());
            test.Seconds(1);
        }
}

TEST_F(HudTest, TheProgressFadesOutForABannerThatLiesOverIt) {
    auto& executor = *Engine::Scenes().FindFirst<ActiveAbilityExecutor>();
    executor.SetCanvasGroupAlpha(0.75f);
    EXPECT_EQ(executor.Owner().FindDeep("Banner")->Find<FadeGroup>()->opacity, 0.75f);
    EXPECT_EQ(executor.Owner().FindDeep("Track")->Find<FadeGroup>()->opacity, 0.25f);
}

TEST_F(HudTest, ANumberIsAsLargeAsTheDamageCriticalOrNot) {
    for (int value : {100, 110, 300}) {
        Hit(Fighter(), value, value == 110);
        test.Frames(7);
    }
    auto& labels = Engine::Scenes().FindFirst<HitPopupText>()->Labels();
    ASSERT_EQ(labels.size(), 3u);
    auto height = [&](int i) { return labels[std::size_t(i)].size * labels[std::size_t(i)].scale; };
    EXPECT_NEAR(height(1) / height(0), 1, 0.15);
    EXPECT_GT(height(2) / height(1), 1.4f);
    EXPECT_TRUE(labels[1].isCriticalHit && !labels[1].bursts);
}

TEST_F(HudTest, NumbersOfManyWhoAreHitTogetherAreSmall) {
    Hit(Fighter(), 100);
    test.Seconds(2);
    for (int i = 0; i < 5; ++i) Hit(Fighter(), 300);
    test.Frames(12);
    auto& labels = Engine::Scenes().FindFirst<HitPopupText>()->Labels();
    ASSERT_EQ(labels.size(), 5u);
    for (auto& label : labels) EXPECT_LT(label.scale, 1);
}

TEST_F(HudTest, OfManyNumbersOnlyTheNewestAreSeenAndEqualOnesOfNeighboursOnce) {
    auto seen = [] {
        std::vector<std::string> words;
        for (auto& label : Engine::Scenes().FindFirst<HitPopupText>()->Labels())
            if (label.clearness > 0) words.push_back(label.text);
        return words;
    };
    for (float x : {0, 1, 2, 9}) {
        auto& enemy = Fighter();
        enemy.Owner().SetPosition({x, 0, 0});
        Hit(enemy, 300);
    }
    test.Frames(20);
    EXPECT_THAT(seen(), ElementsAre("300", "300")) << "one for the three neighbours, and that of the distant one";
    test.Seconds(2);
    for (int i = 0; i < 12; ++i) Hit(Fighter(), 100 + i);
    test.Frames(28);
    EXPECT_EQ(seen().size(), std::size_t(HitPopupText::mostNumbers));
}

TEST_F(HudTest, ManySmallHitsAreOneNumber) {
    auto& enemy = Fighter();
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
    test.Frames(10);
    EXPECT_THAT(Words(), UnorderedElementsAre("110!", "DEADSHOT!", "MISS", "+ 12"));
    test.Seconds(2);
    EXPECT_THAT(Words(), IsEmpty());
}

TEST_F(HudTest, AllPartsOfABossShareOneNumber) {
    auto& boss = Fighter();
    boss.Owner().Add<EnemyBoss>();
    auto& arm = Fighter();
    arm.Owner().Add<EnemyBoss>();
    for (auto* part : {&boss, &arm, &boss}) {
        Hit(*part, 100);
        test.Frames(12);
    }
    EXPECT_THAT(Words(), ElementsAre("300"));
    test.Seconds(0.6);
    Hit(boss, 50);
    test.Frames(12);
    EXPECT_THAT(Words(), ElementsAre("50")) << "after a second, the next number begins";
}

TEST_F(HudTest, HitsOfABossOfManyPartsAreShownAtOnce) {
    std::vector<Combat*> parts;
    for (int i = 0; i < 12; ++i) parts.push_back(&Fighter());
    for (auto* part : parts) {
        part->Owner().Add<EnemyBoss>();
        Hit(*part, 100);
    }
    test.Frames(7);
    EXPECT_THAT(Words(), ElementsAre("1200"));
}

TEST_F(HudTest, ABossHasFewNumbersAndNoneCoversHisHealthBar) {
    auto& view = Object::Make("view").Add<ArenaView>();
    auto& bar = *Engine::Scenes().Find("Map")->Roots()[0]->FindDeep("BossBar");
    bar.SetActive(true);
    auto& boss = Fighter();
    boss.Owner().Add<EnemyBoss>();
    boss.Owner().SetPosition(view.ToGround({0.5f, 0.9f}));
    Hit(boss, 10);
    test.Frames(7);
    for (int value = 101; value <= 107; ++value) {
        Hit(boss, value, true);
        Hit(boss, 1, false, true);
        test.Frames(7);
    }
    test.Frames(2);
    EXPECT_THAT(Words(), UnorderedElementsAre("738!", "DEADSHOT!"));
    const float barEnd = Engine::Screen().Size().y - Rectangle::Of(&bar)->WorldCorners()[0].y;
    auto& numbers = *Engine::Scenes().FindFirst<HitPopupText>();
    for (auto& label : numbers.Labels()) EXPECT_GT(numbers.Shown(view, label, label.scale).at.y, barEnd);
}

TEST_F(HudTest, ALoudTextStandsAboveTheFightAndBelowABanner) {
    auto& view = Object::Make("view").Add<ArenaView>();
    auto& banner = *Engine::Scenes().Find("Map")->Roots()[0]->FindDeep("Banner");
    const float bannerEnd = Engine::Screen().Size().y - Rectangle::Of(&banner)->WorldCorners()[0].y;
    auto& enemy = Fighter();
    enemy.Owner().SetPosition(view.ToGround({0.5f, 0.5f}));
    auto& texts = *Engine::Scenes().FindFirst<HitPopupText>();
    texts.ShowText(enemy, "5 at once!", CustomHitTextStyle::LikeCritical);
    test.Seconds(0.4);
    auto top = [&] { return texts.Shown(view, texts.Labels().at(0), 1).at.y; };
    EXPECT_LT(top(), bannerEnd);
    banner.Find<FadeGroup>()->opacity = 1;
    EXPECT_GT(top(), bannerEnd);
}

TEST_F(HudTest, TheSameWordsForThePlayerAreShownOnce) {
    auto& hero = Fighter();
    for (const char* words : {"Shaky Column", "Torch", "Shaky Column"})
        Engine::Scenes().FindFirst<HitPopupText>()->ShowText(hero, words, CustomHitTextStyle::ForPlayer);
    EXPECT_THAT(Words(), UnorderedElementsAre("TORCH", "SHAKY COLUMN"));
}

TEST_F(HudTest, NumbersMakeWayForWordsAndForWhoRidesOnABoss) {
    auto& view = Object::Make("view").Add<ArenaView>();
    auto& texts = *Engine::Scenes().FindFirst<HitPopupText>();
    Hit(Fighter(), 10);
    test.Frames(20);
    ASSERT_EQ(texts.Labels().at(0).clearness, 1);
    texts.ShowText(Fighter(), "Lure enemies here!", CustomHitTextStyle::ForPlayer);
    test.Frames(20);
    EXPECT_EQ(texts.Labels().at(0).clearness, 0);

    test.Seconds(3);
    auto& boss = Fighter();
    boss.Owner().Add<EnemyBoss>();
    auto& bar = Object::Make("bar", &boss.Owner()).Add<CharacterUI>();
    bar.beside = 3;
    for (float x : {-2, 2}) {
        boss.Owner().SetPosition({x, 0, 0});
        Hit(boss, 10);
        test.Frames(12);
        auto& number = texts.Labels().at(0);
        const float apart = texts.Shown(view, number, 1).Centre().x - view.ToPixels(boss.Owner().Position()).x;
        EXPECT_NEAR(apart, (x < 0 ? 3 : -3) * view.PixelsPerUnit(), 2);
        test.Seconds(3);
    }
}

TEST_F(HudTest, NumbersComeOneByOneAndOnlyForThoseWhoAreThere) {
    Dummy* enemies[]{&Fighter(), &Fighter(), &Fighter()};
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
    fighter.hp.InitialValue = 300;
    fighter.hp.SetValue(300);
    test.Frames(2);
    auto& bar = *fighter.Owner().FindInChildren<HealthBarComponent>();
    EXPECT_EQ(bar.Owner().Local().scale.x, 3);  // the longer the bar, the higher the full health
    fighter.hp.SetValue(150);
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
    Read(ParseYaml("{denyScale: true, denyAnimate: true}", "test"), bar, {.document = "test", .strict = true});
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
    auto steer = [](glm::vec2 drag, glm::vec2 from, bool isTouched) {
        Runtime::EventService().Game.PlayerInputDirectionChanged.Publish({drag, {drag.x, 0, drag.y}, from, isTouched});
    };
    steer({500, 0}, size * 0.25f, true);
    auto corners = ring.WorldCorners();
    EXPECT_LT(glm::distance((corners[0] + corners[2]) * 0.5f, size * 0.25f), 1);
    float reach = knob.Position().x;
    EXPECT_GT(reach, 50);
    EXPECT_LT(reach, 140);  // the knob doesn't leave the ring of the joystick
    steer({0, 5}, size * 0.25f, true);
    EXPECT_NEAR(knob.Position().y, 5 * 1080 / size.x, 0.1f);

    Engine::Time().scale = 0;  // time also stops while a popup is open
    steer({0, 0}, {0, 0}, false);
    EXPECT_NE(ring.Position(), home);
    Engine::Time().scale = 1;
    steer({0, 0}, {0, 0}, false);
    EXPECT_EQ(ring.Position(), home);
    EXPECT_EQ(knob.Position(), glm::vec2(0));

    steer({30, 0}, size * 0.25f, true);
    EXPECT_EQ(stick.Direction(), glm::vec2(30, 0));
    Joystick::Allow(false);  // the joystick is also disabled while a boss is introduced
    steer({0, 40}, size * 0.25f, true);
    EXPECT_TRUE(stick.Disabled());
    EXPECT_EQ(stick.Direction(), glm::vec2(0));
}

TEST_F(HudTest, AFingerOnAButtonDoesNotSteer) {
    Object::Make("hero").Add<PlayerInput>();
    bool steers = false;
    Runtime::EventService().Game.PlayerInputDirectionChanged.Subscribe([&](auto& now) { steers = now.isTouched; });
    auto press = [&](glm::vec2 place) {
        Engine::Input().Release();
        test.Frames(2);
        Engine::Input().Move(place / Engine::Screen().Size());
        Engine::Input().Press();
        test.Frames(2);
        return steers;
    };
    auto pause = Engine::Scenes().Find("Map")->Roots()[0]->FindDeep("Pause")->Find<Rectangle>()->WorldCorners();
    EXPECT_FALSE(press((pause[0] + pause[2]) * 0.5f));
    EXPECT_TRUE(press({200, 200}));
}

TEST_F(HudTest, AbilitiesMarkTheGround) {
    auto& battle = Runtime::AbilityEnvironment();
    int id = battle.CreateCircleOnGround({1, 0, 2}, 2, false, nullptr);
    auto* circle = Engine::Scenes().FindFirst<FilledCircle>();
    ASSERT_TRUE(circle);
    EXPECT_FLOAT_EQ(circle->radius, 2.2f);
    battle.UpdateCircleOnGround(id, {3, 0, 2}, 0);
    EXPECT_FLOAT_EQ(circle->fill, 0.1f);
    EXPECT_EQ(circle->center.x, 3);
    battle.UpdateCircleOnGround(id + 1, {9, 0, 9}, 1);  // there is no circle with this id
    battle.RemoveCircleOnGround(id);
    EXPECT_FALSE(Engine::Scenes().FindFirst<FilledCircle>());

    ObstacleAbilityEnemy thrower(Object::Make("thrower"));
    thrower.SetBattleSide(BattleSide::Enemy());
    battle.CreateCircleOnGround({1, 0, 2}, 2, false, &thrower);
    circle = Engine::Scenes().FindFirst<FilledCircle>();
    EXPECT_EQ(circle->Shown(), Engine::Theme()["theirShot"]);
    thrower.SetBattleSide(BattleSide::Player1());
    EXPECT_EQ(circle->Shown(), Engine::Theme()["ally"]) << "he was charmed, and won't strike the hero";
    thrower.Self().Destroy();
    EXPECT_EQ(circle->Shown(), Engine::Theme()["ally"]) << "what he has thrown is still in the air";
}

namespace {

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
    auto& health = *title->Owner().Root().FindDeep("BossBar")->Find<HealthBarComponent>();
    EXPECT_EQ(health.Full(), 0);
    test.Seconds(1);
    auto& map = *Runtime::OnBattle().LevelController;
    auto& boss = *map.GetEnemies(BattleSide::Enemy()).at(0);
    auto& mind = *boss.Owner().Find<BehaviourTree>();
    EXPECT_FALSE(boss.Enabled());
    EXPECT_FALSE(map.Player()->Enabled());
    test.Seconds(1);
    EXPECT_TRUE(boss.Enabled());
    EXPECT_TRUE(map.Player()->Enabled());
    EXPECT_EQ(health.Full(), 1);
    test.Seconds(0.7);
    EXPECT_FALSE(mind.IsRunning()) << "he leaves the hero a moment";
    test.Seconds(0.5);
    EXPECT_TRUE(mind.IsRunning());
}

TEST_F(BossTest, LeavesAFullBarIfHeIsGoneBeforeHisIntroduction) {
    Ref<Enemy> boss;
    Runtime::EventService().Battle.BossSectionStart.Subscribe([&](Enemy& first) { boss = &first; });
    auto& loading = Runtime::EventService().Game.Loading;
    LoadAsset<Template>("LoadingUI")->Copy();
    loading.Publish(true, nullptr);
    Engine::Scenes().LoadNow("Map");
    for (int frames = 0; frames < 60 && !boss; ++frames) test.Frames();
    ASSERT_TRUE(boss);
    auto& health = *Engine::Scenes().FindFirst<BossIntro>(true)->Owner().Root().FindDeep("BossBar");
    boss->Owner().Destroy();
    loading.Publish(false, nullptr);
    test.Frames();
    EXPECT_LT(health.Find<HealthBarComponent>()->Full(), 0.5f);
    test.Seconds(1);
    EXPECT_EQ(health.Find<HealthBarComponent>()->Full(), 1);
}

TEST_F(BossTest, WhoStandsBelowTheUpperEdgeOfTheScreenIsSeenThroughTheHud) {
    Engine::Scenes().LoadNow("Map");
    test.Seconds(3);
    auto& boss = *Runtime::OnBattle().LevelController->GetEnemies(BattleSide::Enemy()).at(0);
    auto& coins = *Engine::Scenes().FindFirst<EarnedCoins>()->Owner().Find<FadeGroup>();
    boss.Enable(false);
    EXPECT_EQ(coins.opacity, 1);
    boss.Owner().SetPosition(ArenaView::Current()->ToGround({0.15f, 0.94f}));
    test.Seconds(0.4);
    EXPECT_LT(coins.opacity, 0.5f);
    boss.Die();
    test.Seconds(0.4);
    EXPECT_EQ(coins.opacity, 1);
}
