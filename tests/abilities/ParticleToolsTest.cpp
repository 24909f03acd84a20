/*
 * Checks the effects that abilities show: that pooled ones start afresh, last as long as they
 * should, and are sized and placed by their radius. Take fetches an effect from the environment's
 * pool by the name of its template. Tests that drive a component directly set its fields first and
 * then call Activate, which is when those values are used. The rest let the effect or a whole
 * ability run and watch the pool, the events or the particles.
 */
#include "abilities/effects/ParticleTools.h"

#include "abilities/AbilityBattle.h"
#include "abilities/effects/FireEffectOnce.h"
#include "abilities/effects/SourceTargetSupportedFX.h"
#include "core/events/BattleEvents.h"
#include "core/pools/SOContext.h"

using testing::SizeIs;

class ParticleToolsTest : public AbilityBattle {
protected:
    static Object& Take(const char* effect, glm::vec3 place = {}) {
        return Runtime::AbilityEnvironment().TakeFromPool(LoadAsset<Template>(effect), place);
    }
};

TEST_F(ParticleToolsTest, APooledEffectBurstsOnceWhereItIsTaken) {
    for (int i = 0; i < 12; ++i) {  // more often than there are effects in the pool, so that each is reused
        const glm::vec3 place{10 + i, 0, 0};
        auto& hit = Take("OurHit", place);
        for (auto* view : hit.FindAllInChildren<ParticleView>()) {
            // Particles left from an earlier use, or a second burst, would make the count too
            // high.
            ASSERT_THAT(view->particles, SizeIs(view->burst));
            // Places are 1 apart from one round to the next, so a particle still lying at the
            // previous place fails here.
            EXPECT_LT(glm::distance(view->particles.front().at, place), 0.5f);
        }
        test.Frames();
        Runtime::AbilityEnvironment().ReleaseToPool(hit);
    }
}

TEST_F(ParticleToolsTest, AnEffectWithoutParticlesLastsTwoSecondsOrOne) {
    auto flame = LoadAsset<Template>("CircleFlame");
    auto& pool = Runtime::Context().GetPool(flame);
    // How many copies are out of the pool at the moment.
    auto shown = [&] { return pool.Length() - pool.Available(); };
    FireEffectOnce(Runtime::AbilityEnvironment(), flame, {});
    EXPECT_EQ(FireEffectOnce_Coroutine(Runtime::AbilityEnvironment(), flame, {}), 1);
    // Both are out at first. After 1.1 s the one from the coroutine is back, and after 2.2 s the
    // other as well.
    for (int left : {2, 1, 0}) {
        EXPECT_EQ(shown(), left);
        test.Seconds(1.1);
    }
}

TEST_F(ParticleToolsTest, AMeteorIsSizedByItsDiameterAndTellsWhereItLands) {
    // The block is 1 high with its centre at -0.5, so its upper side lies at height 0.
    auto& floor = Wall({0, -0.5f, 0}, {20, 1, 20});
    floor.layer = Layers::Named("Floor");
    auto& meteor = Take("MeteorFall");
    int shakes = 0;
    std::vector<Object*> met;
    LoadAsset<GameEvent>("MeteorLands")->Subscribe([&](auto&) { ++shakes; });
    // Has to be added before time runs, or the landing would go unheard.
    meteor.FindChild("Comet")->Add<ParticleSystemOnCollision>().onCollision.Subscribe(
        [&](Object& one) { met.push_back(&one); });
    test.Seconds(0.6);
    EXPECT_EQ(shakes, 1);
    EXPECT_THAT(met, testing::ElementsAre(&floor));
    EXPECT_FLOAT_EQ(meteor.FindChild("Mark")->Find<ParticleView>()->scale.x, 3.8f);
}

TEST_F(ParticleToolsTest, AQuakesDustRisesWhereItsWaveIs) {
    auto& quake = *Take("OurQuake").Find<RadiusSupportedFX>();
    quake.radius = 4;
    quake.Activate();
    test.Frames(2);
    auto& dust = quake.Owner().Find<ParticleView>()->particles;
    ASSERT_FALSE(dust.empty());
    for (auto& one : dust) EXPECT_NEAR(glm::length(Flat(one.at)), 4, 0.1);
}

TEST_F(ParticleToolsTest, ARingOfObjectsStandsAroundItsCentreUntilItIsReleased) {
    NoopPoolFactory pool;
    auto& ring = *Take("FireCircleFx", {1, 0, 0}).Find<RoundAuraFX>();
    // The effect has children of its own. Counting them first gives the index where the ring's 18
    // objects begin.
    const std::size_t others = ring.Owner().Children().size();
    ring.poolFactory = &pool;
    ring.radius = 2;
    ring.Activate();
    ASSERT_THAT(ring.Owner().Children(), SizeIs(others + 18));
    auto& first = *ring.Owner().Children()[others];
    // The centre at x = 1 plus the radius of 2.
    EXPECT_EQ(first.Position(), glm::vec3(3, 0, 0));
    EXPECT_LT(glm::distance(first.Forward(), glm::vec3(1, 0, 0)), 1e-3f) << "it faces outwards";
    ring.Release();
    // Release removes what Activate added and leaves the effect's own children.
    EXPECT_THAT(ring.Owner().Children(), SizeIs(others));
}

TEST_F(ParticleToolsTest, AStreamThatFadesIsGivenBackOnlyAfterThat) {
    // Set on the template before the ability takes its effect.
    LoadAsset<Template>("DrainFx")->Root().Find<SourceTargetSupportedFX>()->fadeStop = true;
    bool isOver = false;
    BattleEvents().AbilityFinished.Subscribe([&](auto&) { isOver = true; });
    self.others = {&Enemy({0, 0, 9})};
    Execute(*Describe("{id: drain, type: SimpleDamage, simpleDamage: {fx: DrainFx, lifeTime: 1}}"), hero);
    test.Seconds(1.8);
    // The life time of 1 s is over, but the stream is still fading, and the ability isn't finished
    // until that ends.
    EXPECT_FALSE(isOver);
    test.Seconds(0.4);
    EXPECT_TRUE(isOver);
}

TEST_F(ParticleToolsTest, ParticlesGrowOnTheirAxesAndMayFallFromAbove) {
    auto& rain = Object::Make("rain");
    rain.Add<ParticleView>();
    auto& zone = rain.Add<RadiusParticleSystemFX>();
    Read(ParseYaml("{y: false, defaultY: true}", "test"), zone, {.document = "test", .strict = true});
    zone.radius = 3;
    zone.Activate();
    // The width is the diameter, 2 * 3 = 6. The height is switched off by y: false and stays 1.
    EXPECT_EQ(rain.Local().scale, glm::vec3(6, 1, 6));
    EXPECT_EQ(rain.Position().y, 20);
}
