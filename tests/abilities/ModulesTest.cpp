/*
 * Runs ability modules one at a time and checks whom they hit, how often and for how long. Most
 * abilities are written inline as YAML and built by Describe, while a few come from assets.
 * Execute starts one for a given fighter and returns a function that cancels it; the test then
 * moves fighters, runs time and reads their hits. The number of hits follows from rate, delay and
 * life time, so the waits are chosen to end between two ticks. The last test starts no ability and
 * looks at how a faulty description is read.
 */
#include "abilities/AbilityBattle.h"
#include "abilities/AbilityContextController.h"
#include "abilities/modules/DamageSupport.h"
#include "abilities/owners/ObstacleAbilityEnemy.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class ModulesTest : public AbilityBattle {
protected:
    // The id and the model are pasted into the YAML without quotes, so pass plain words.
    static std::shared_ptr<AbilityNextGen> Circling(const std::string& id, const std::string& model) {
        return Describe("{id: " + id + ", type: AuraCombination, auraCombination: {model: " + model + "}}");
    }
    /// The names of the objects that circle around the hero, in the order of the ring.
    static std::vector<std::string> Ring() {
        // Without a holder the list is empty, so a ring that was removed and one that was never
        // made look the same.
        auto* holder = Runtime::OnBattle().AbilityContextController->Owner().FindChild("[TEMP] aura_fighter");
        std::map<float, std::string> byAngle;
        for (auto* element : holder ? holder->Children() : std::vector<Object*>()) {
            glm::vec3 place = element->Local().position;
            // Turns the angle into a positive one, counted from the x axis: straight down z,
            // -1.5708 becomes 4.7292. As 6.3 is a little more than a full turn, an object a hair
            // below zero still sorts first instead of last. Objects at the very same angle share a
            // key and count as one, so the size of the ring also tells that they are spread out.
            byAngle[std::fmod(std::atan2(place.z, place.x) + 6.3f, 6.2832f)] = element->name;
        }
        std::vector<std::string> names;
        for (auto& [angle, name] : byAngle) names.push_back(name);
        return names;
    }
};

TEST_F(ModulesTest, AnEdgeTouchesItsBandAtItsRateAndATinyOneAllOfItself) {
    // With a radius of 3 the first stands on the band, the second well within it and the third
    // beyond it.
    auto &onRim = Enemy({2.9f, 0, 0}), &inside = Enemy({0, 0, 1}), &outside = Enemy({0, 0, -5});
    auto aura = Describe(R"({id: rim, type: Aura, aura: {radius: 3, collisionType: Edge, ratePerTarger: 2,
                             collisionLayerMask: [Enemy, Player], useLifeTime: true, lifeTime: 1.4}})");
    Execute(*aura, hero);
    test.Seconds(2);
    // Two hits a second from the start, at 0, 0.5 and 1 s; the next would come at 1.5, after the
    // life time of 1.4.
    EXPECT_THAT(onRim.hits, ElementsAre(10, 10, 10));
    for (auto* spared : {&inside, &outside, &hero}) EXPECT_THAT(spared->hits, IsEmpty());

    // The override makes the circle so small that its edge covers the whole of it. The hit is
    // there before the test runs any time.
    Execute(*aura, hero, AbilityContext().WithRadiusOverride(0.9f));
    EXPECT_THAT(inside.hits, SizeIs(1));
}

TEST_F(ModulesTest, OneBlowCanBeScaledOnTopOfTheModulesCoefficient) {
    auto& enemy = Enemy({2, 0, 0});
    // Built by hand, so that DoDamage can be called directly without a running ability.
    AbilityExecution run{
        AbilityContext(), &Runtime::AbilityEnvironment(), &self, Describe("{id: blow, type: Aura}"), {}};
    DamageSupport doubled;
    doubled.damageCoefficient = 2;
    doubled.DoDamage(run, Self(enemy));
    doubled.DoDamage(run, Self(enemy), {}, {}, 1.5f);
    // From a plain hit of 10: 10 * 2 = 20, then 10 * 2 * 1.5 = 30. The extra factor holds for that
    // one call.
    EXPECT_THAT(enemy.hits, ElementsAre(20, 30));
}

TEST_F(ModulesTest, ASpawnedPuddleStaysWhereItWasPutOutlivesItsOwnerAndDriesUp) {
    auto& oozer = Enemy({5, 0, 0});
    Execute(*LoadAsset<Ability>("LeavePuddle"), oozer);
    // Carries the owner to where the hero is. A puddle that followed its owner would hurt him
    // during the next second.
    oozer.Owner().SetPosition({0, 0, 0});
    oozer.Die();
    test.Seconds(1);
    EXPECT_THAT(hero.hits, IsEmpty());
    hero.Owner().SetPosition({5, 0, 0});
    test.Seconds(4.2);
    // Empties the list while reading it, so the last check sees only hits that come later, when
    // the puddle should be dry.
    EXPECT_THAT(std::exchange(hero.hits, {}), SizeIs(testing::Ge(3)));
    test.Seconds(1);
    EXPECT_THAT(hero.hits, IsEmpty());
}

TEST_F(ModulesTest, RingsShareOneCircleAndEndWithTheirHost) {
    // The entry is picked by how many abilities share the ring, and its first number is how many
    // objects each of them gets: 3 for one ability, 2 for two. Three abilities have no entry of
    // their own and use the last, which makes 3 * 2 = 6.
    Runtime::ConstantGameSettings().auraCombinationSettings.varaintsByCount = {{3, 2, 90, 1}, {2, 2, 90, 1}};
    auto& enemy = Enemy({2, 0, 0});
    auto endHost = Execute(*Circling("a", "RingBlade"), hero);
    test.Seconds(0.3);
    EXPECT_THAT(Ring(), SizeIs(3));
    Execute(*Circling("b", "RingFlame"), hero)();  // cancelling an ability doesn't remove its objects from the ring
    // The same id again doesn't count as a third ability: two objects for each id, taking turns
    // around the circle.
    Execute(*Circling("b", "RingFlame"), hero);
    test.Seconds(0.3);
    EXPECT_THAT(Ring(), ElementsAre("RingBlade", "RingFlame", "RingBlade", "RingFlame"));
    EXPECT_THAT(enemy.hits, SizeIs(1)) << "one cooldown for the whole ring";
    Execute(*Circling("c", "RingSnowball"), hero);
    test.Seconds(0.3);
    EXPECT_THAT(Ring(), SizeIs(6)) << "the last variant holds";

    // The first ability hosts the ring, so cancelling it clears the others' objects too, unlike
    // cancelling the second above.
    endHost();
    test.Frames(2);
    EXPECT_THAT(Ring(), IsEmpty());
    // With the old ring gone this one becomes the host, and starts over with three objects.
    Execute(*Circling("b", "RingFlame"), hero);
    test.Seconds(0.3);
    EXPECT_THAT(Ring(), SizeIs(3));
    hero.Owner().Destroy();
    test.Frames(2);
    EXPECT_THAT(Ring(), IsEmpty());
}

TEST_F(ModulesTest, AMeteorComesDownInVolleysWhereTheTargetStood) {
    auto &target = Enemy({0, 0, 6}), &beside = Enemy({3, 0, 6});
    self.others = {&target};
    auto zone = Describe(R"({id: zone, type: Meteorit, meteorit: {radius: 3, duration: 2.2, executeDelay: 1,
                             executeRate: 2, execute: [{ability: Burst, switchAttackSpawn: true}]}})");
    Execute(*zone, hero);
    // The target leaves as soon as the zone has been placed, so a zone that followed him would
    // miss the fighter beside it.
    target.Owner().SetPosition({0, 0, -6});
    test.Seconds(0.9);
    EXPECT_THAT(beside.hits, IsEmpty());
    test.Seconds(2);
    // Volleys come at 1, 1.5 and 2 s; the one at 2.5 would be past the duration of 2.2.
    EXPECT_THAT(beside.hits, SizeIs(3)) << "as far as the zone reaches, not the burst alone";
    EXPECT_THAT(target.hits, IsEmpty());

    Self(beside).others = {&hero};
    Execute(*zone, beside);
    // Kills the caller before any time has passed, so the whole delay and all three volleys run
    // without him.
    beside.TakeDamage("blow", nullptr, {100'000, false, false}, AttackType::Default);
    ASSERT_TRUE(beside.isDie);
    test.Seconds(2.9);
    EXPECT_THAT(hero.hits, SizeIs(3)) << "what a dead enemy has called still comes down";
}

TEST_F(ModulesTest, AHazardGlowsAndGoesOffThoughCancelledAndIsGoneWithItsObject) {
    // Gives the hazard's object a colour that the fuse can tint, with a starting value that is
    // easy to recognise afterwards.
    struct Glowing : Component, IAdditionColorSupport {
        Colour glow{1, 1, 1, 0};
        Colour& AdditionColor() override { return glow; }
    };
    auto& object = Object::Make("mine");
    auto& body = object.Add<Glowing>();
    ObstacleAbilityEnemy mine(object);
    EXPECT_EQ(mine.HP().Value(), 100);
    EXPECT_EQ(mine.AdditionAttackPower().Value() + self.AdditionAttackPower().Value(), 0);
    auto delay = Describe(R"({id: fuse, type: DelayExecution, delayExecutionModule: {lifeTime: 1, radius: 2,
                              gradient: [{at: 0, colour: "#ff000000"}, {at: 1, colour: "#ff0000"}],
                              abilities: [{ability: Burst}]}})");
    auto light = [&] {
        // Fixed damage makes the hit exactly 33, whatever the stats of the hazard are.
        return delay->Execute(AbilityContext().WithDamage(DamageValue::Fixed(33)), Runtime::AbilityEnvironment(), mine);
    };
    // Starts the fuse and cancels it at once; it must burn down all the same.
    light()();
    test.Seconds(0.5);
    // Halfway through its one second the gradient's alpha is halfway from 0 to 1.
    EXPECT_NEAR(body.glow.a, 0.5, 0.1);
    EXPECT_FALSE(mine.TakeDamage(*delay, self, DamageValue::Fixed(1)));
    test.Seconds(0.6);
    EXPECT_THAT(hero.hits, ElementsAre(33));
    // Once it has gone off, the colour from before is put back.
    EXPECT_EQ(body.glow, (Colour{1, 1, 1, 0}));

    light();
    // Unlike cancelling, destroying the object does stop the fuse, so the hero's single hit stays
    // the only one.
    object.Destroy();
    test.Seconds(1.2);
    EXPECT_TRUE(mine.IsDestroyed());
    EXPECT_THAT(hero.hits, SizeIs(1));
}

TEST_F(ModulesTest, ABeamHurtsTheFirstInItsWayAndWallsStopIt) {
    auto &near = Enemy({0, 0, 3}), &far = Enemy({0, 0, 6});
    // The beam is aimed at the far one, but the near one stands in its way.
    self.others = {&far};
    Execute(*Describe("{id: beam, type: LightningSpell, lightningSpell: {beamTemplate: OurBeam, ratePerTarger: 4}}"),
            hero);
    test.Seconds(0.9);
    // Four hits a second, the first at once: 0, 0.25, 0.5 and 0.75 s.
    EXPECT_THAT(near.hits, SizeIs(4));
    near.Owner().SetPosition({5, 0, 0});
    auto& wall = Wall({0, 1, 3}, {2, 2, 1});
    test.Seconds(1);
    EXPECT_THAT(far.hits, IsEmpty());
    wall.Destroy();
    test.Frames();
    // The beam has been ready to hit for a while behind the wall, so one frame is enough.
    EXPECT_THAT(far.hits, SizeIs(1));
    far.Die();
    test.Seconds(1);
    EXPECT_THAT(far.hits, SizeIs(1));
}

TEST_F(ModulesTest, ADrainTicksAfterEachWaitAndNotBeyondItsTargetsEnd) {
    auto& target = Enemy({0, 0, 9});
    auto drain =
        Describe("{id: drain, type: SimpleDamage, simpleDamage: {fx: DrainFx, lifeTime: 1.7, ratePerTarger: 2}}");
    Execute(*drain, hero);  // has no target, so nothing happens
    self.others = {&target};
    Execute(*drain, hero);
    test.Seconds(0.4);
    // The first hit comes after a wait of 0.5 s, unlike an aura's. The others follow at 1 and 1.5
    // s, and the life time of 1.7 ends before a fourth.
    EXPECT_THAT(target.hits, IsEmpty());
    test.Seconds(2);
    EXPECT_THAT(target.hits, SizeIs(3));
    Execute(*drain, hero);
    target.Die();
    test.Seconds(1);
    EXPECT_THAT(target.hits, SizeIs(3));
}

TEST_F(ModulesTest, AShareOfTheTargetsIsEnchanted) {
    for (int i = 0; i < 7; ++i) self.others.push_back(&Enemy({i, 0, 5}));
    Execute(*Describe(R"({id: some, type: ApplyEnchantmentOnAnyTargets, applyEnchantmentOnAnyTargetsModule:
                          {maxCountByPercent: true, maxCountByPercentValue: 30, abilities: [{ability: Chilled, switchTarget: true}]}})"),
            hero);
    test.Frames(2);
    // 30 percent of 7 is 2.1, which is rounded up to 3.
    EXPECT_EQ(
        std::ranges::count_if(self.others, [](auto* one) { return Self(*one).EnchantmentAlreadyApplied("Chilled"); }),
        3);
}

TEST_F(ModulesTest, ALuckySpinIsDroppedWhereTheAbilityLayOrElseUpTheSection) {
    Runtime::OnBattle().LevelController = &Object::Make("level").Add<TestLevel>();
    std::vector<glm::vec3> places;
    AbilityCustomCommandModule::LuckySpinWanted().Subscribe([&](glm::vec3 place) { places.push_back(place); });
    auto spin = Describe("{id: spin, type: CustomCommand, abilityCustomCommandModule: {customCommand: luckySpin}}");
    auto lying = spin->WithInContext(AbilityContext().WithAbilitySpawnPosition({1, 0, 2}));
    // Not yet marked to execute immediately, so the ability's own position is passed over for the
    // environment's place.
    Execute(*lying, hero);
    dynamic_cast<AbilityNextGen&>(*lying).abilityCustomCommandModule.immediatelyExecute = true;
    Execute(*lying, hero);
    // A position given with the call wins over the one the ability carries.
    Execute(*lying, hero, AbilityContext().WithAbilitySpawnPosition({3, 0, 3}));
    EXPECT_THAT(places,
                ElementsAre(Runtime::AbilityEnvironment().LuckySpinPlace(), glm::vec3(1, 0, 2), glm::vec3(3, 0, 3)));
}

TEST_F(ModulesTest, WhatIsMisspeltInAListIsToldAndLeftOut) {
    std::vector<std::string> problems;
    AbilityNextGen shot;
    Read(ParseYaml(R"({id: shot, bullet: {executeAbilityOnDamage: [{ability: Brust}, {percent: 5}, {ability: Burst}],
                                          damageEvent: [Nothing], randomEnemy: [Bitter, Biter]}})",
                   "shot"),
         shot, {.document = "shot", .strict = true, .onProblem = [&](std::string text) { problems.push_back(text); }});
    // One each for the misspelt Brust, the entry that names no ability, the unknown event and the
    // misspelt Bitter. The correct neighbours in the same lists are kept.
    EXPECT_THAT(problems, SizeIs(4));
    EXPECT_THAT(problems, testing::Each(testing::StartsWith("shot:")));
    EXPECT_THAT(shot.bullet.executeAbilityOnDamage, SizeIs(1));
    EXPECT_THAT(shot.bullet.damageEvent, IsEmpty());
    EXPECT_THAT(shot.bullet.randomEnemy, ElementsAre(LoadAsset<EnemyDesignerData>("Biter")));
}
