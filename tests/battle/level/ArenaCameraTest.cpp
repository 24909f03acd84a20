#include "battle/level/map/ArenaCamera.h"

#include "battle/actors/EnemyArena.h"
#include "battle/actors/enemies/EnemyBoss.h"
#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/draw/arena/ArenaView.h"

namespace {

/// A camera that follows the hero through a section of 400 units.
class ArenaCameraTest : public EnemyArena {
protected:
    ArenaCameraTest() {
        section.SetSize({12, 1, 400});
        follower.m_BoundingVolume = &section;
        follower.follow = &hero->Owner();
    }

    Object& camera = Object::Make("camera");
    ArenaView& view = camera.Add<ArenaView>();
    ArenaCamera& follower = camera.Add<ArenaCamera>();
    BoxCollider& section = Object::Make("section").Add<BoxCollider>();
};

}  // namespace

TEST_F(ArenaCameraTest, LooksFartherBackWhileEnemiesAreBehindTheHero) {
    hero->Owner().SetPosition({0, 0, 4});
    auto height = [&] { return view.ToScreen({0, 0, 4}).y; };
    test.Seconds(1);
    const float alone = height();

    auto& enemy = Bring({0, 0, -4}, "BDTimerDecision: {duration: 99}");
    float fastest = 0;
    for (int frame = 0; frame < 120; ++frame) {
        float before = height();
        test.Frames();
        fastest = std::max(fastest, height() - before);
    }
    EXPECT_GT(height(), alone + 0.1f);
    EXPECT_LT(fastest, 0.003f) << "of the screen in one frame";
    enemy.isDie = true;
    test.Seconds(3);
    EXPECT_NEAR(height(), alone, 0.01f);
}

TEST_F(ArenaCameraTest, ShowsABossBelowHisHealthBarWhenTheHeroGoesFarBack) {
    hero->Owner().SetPosition({0, 0, 0});
    auto& enemy = Bring({0, 0, 13}, "BDTimerDecision: {duration: 99}");
    enemy.Enable(false);
    test.Seconds(2);
    const float before = view.ToScreen({0, 0, 13}).y;
    enemy.Owner().Add<EnemyBoss>();
    test.Seconds(2);
    EXPECT_LT(view.ToScreen({0, 0, 13}).y, before - 0.03f);
    EXPECT_GT(view.ToScreen({0, 0, 0}).y, 0.1f) << "The hero must stay in the picture";
}

TEST_F(ArenaCameraTest, ShowsAFarEnemyBelowTheProgressButTheHeroAboveTheThumb) {
    hero->Owner().SetPosition({0, 0, 0});
    auto& enemy = Bring({0, 0, 15}, "BDTimerDecision: {duration: 99}");
    test.Seconds(2);
    EXPECT_LT(view.ToScreen({0, 2, 15}).y, 0.93f);
    enemy.Owner().SetPosition({0, 0, 60});
    test.Seconds(2);
    const glm::vec2 screen = Engine::Screen().Size();
    EXPECT_GT(view.ToScreen({0, 0, 0}).y * screen.y, 0.33f * screen.x);
}

TEST_F(ArenaCameraTest, KeepsTheStartOfALongSectionAboveTheThumb) {
    section.SetSize({12, 1, 25});
    follower.Fit(14);
    hero->Owner().SetPosition({0, 0, 11});
    test.Seconds(2);
    glm::vec2 screen = Engine::Screen().Size();
    EXPECT_GT(view.ToScreen({0, 0, -12.5f}).y * screen.y, 0.33f * screen.x);
    EXPECT_LT(view.ToScreen({0, 0, 12.5f}).y, 0.95f) << "The exit must stay in the picture";
}
