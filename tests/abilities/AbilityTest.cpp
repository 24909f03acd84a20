/*
 * Executes abilities written as YAML, built in code or loaded from the content, and checks whom
 * they hit, how hard, and which start and end events they cause. The fixture collects those events
 * as strings in one list, so a test can compare their order. A test places its enemies, executes
 * an ability for the hero, lets game time pass with test.Frames or test.Seconds, and then reads
 * the hits that the dummies have recorded. An end is looked for after a frame or more has passed,
 * not straight after the cancel.
 */
#include "abilities/AbilityBattle.h"
#include "abilities/AbilityContextController.h"
#include "abilities/AbilityEvents.h"
#include "core/events/EventService.h"
#include "engine/base/LogLines.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

// Turns the events of a run into text: one with the id wave gives "start wave" and later "end
// wave". Tests clear the list between steps where earlier events would be in the way.
class AbilityTest : public AbilityBattle {
protected:
    std::vector<std::string> told;
    // The handlers write to told through this. Members are destroyed in reverse order, so the
    // subscriptions must stay declared below the list.
    Disposables listening;
    AbilityTest() {
        auto& battle = Runtime::EventService().Battle;
        listening += battle.AbilityExecuted.Subscribe([this](auto& event) { told.push_back("start " + event.name); });
        listening += battle.AbilityFinished.Subscribe([this](auto& event) { told.push_back("end " + event.name); });
    }
};

TEST_F(AbilityTest, ChildContextsKeepTheOverrides) {
    AbilityContext first, second;
    // The ids are handed out one after another, and declarators are initialised from left to
    // right, so nothing may create a context between these two.
    EXPECT_EQ(second.Id(), first.Id() + 1);
    EXPECT_EQ(first.GetRadius(3), 3);
    EXPECT_EQ(first.GetTarget(&self), &self);

    glm::vec3 place{1, 0, 0};
    // Each With... call returns a changed copy with the same id. The spawn is a function that is
    // asked again at each call, so moving place to 2 afterwards changes the child's answer.
    auto child = first.WithRadiusOverride(5).WithTargetOverride(nullptr).WithAttackSpawnOverride([&] { return place; });
    EXPECT_EQ(child.Id(), first.Id());
    EXPECT_TRUE(child.IsChild() && !first.IsChild());
    EXPECT_EQ(child.GetRadius(3), 5);
    // A null override counts as an override: the default passed in is not used, unlike in the
    // first context, which has none.
    EXPECT_EQ(child.GetTarget(&self), nullptr) << "no target was meant";
    place.x = 2;
    EXPECT_EQ(child.GetAttackSpawn({}).x, 2);

    auto damage = first.GetDamage(DamageType::PassiveEnchantment, 2);
    EXPECT_TRUE(damage.fromDPS && damage.value == 2);
    // The coefficient scales the override, too: a fixed 10 at 0.5 gives 5. Without an override the
    // 2 stays a share of the fighter's power, marked by fromDPS.
    damage = child.WithDamage(DamageValue::Fixed(10)).GetDamage(DamageType::Default, 0.5f);
    EXPECT_TRUE(damage.isFixed && damage.value == 5);
}

TEST_F(AbilityTest, AChangedContextKeepsTheValuesButNotOnDone) {
    std::shared_ptr<const Ability> blow = Describe("{id: blow}"), other = Describe("{id: other}");
    int ends = 0;
    AbilityContext first(blow);
    first.OnDone = [&] { ++ends; };
    // WithNewData leaves its source alone, so first still has no command. The copy doesn't take
    // OnDone with it, or one run could be reported as done twice.
    auto spin = first.WithNewData(&ContextData::CustomCommand, AbilityCustomCommandType::luckySpin);
    EXPECT_EQ(first.GetCustomCommand(), AbilityCustomCommandType::none);
    // Merge keeps what the left side has, the radius 2 and its ability, and takes over the command
    // from spin.
    auto merged = AbilityContext(other).WithRadiusOverride(2).Merge(spin);
    EXPECT_EQ(merged.GetCustomCommand(), AbilityCustomCommandType::luckySpin);
    EXPECT_EQ(merged.GetData(&ContextData::Radius, 0), 2);
    EXPECT_EQ(merged.ability, other);
    EXPECT_EQ(spin.ability, blow);

    spin.Done(Runtime::AbilityEnvironment());
    EXPECT_EQ(ends, 0);
    first.Done(Runtime::AbilityEnvironment());
    EXPECT_EQ(ends, 1);
}

TEST_F(AbilityTest, AHitCountsInPowerOrInPoints) {
    auto& enemy = Enemy({0, 0, 3});
    IAbilityEnemy& target = Self(enemy);
    auto blow = Describe("{id: blow}");
    target.TakeDamage(*blow, self, 1.5f);
    // Points become whole numbers: 2.6 gives 3, and 2.5 goes to the even neighbour 2. A hit of 0.4
    // would round to 0 but still counts as 1. The 1.5 above is a share of the power 10, so 15.
    for (float points : {2.6f, 0.4f, 2.5f}) target.TakeDamage(*blow, self, DamageValue(points, DamageType::Absolute));
    EXPECT_THAT(enemy.hits, ElementsAre(15, 3, 1, 2));
}

TEST_F(AbilityTest, AFighterKeepsWhatAbilitiesStoreOnHim) {
    EXPECT_EQ(self.GetData("charge", 2), 2);
    self.SetData("charge", 5);
    self.SetData("charge", 6);
    EXPECT_EQ(self.GetData("charge", 2), 6);
    // The type of the default says what is expected. A stored value of another type is an error
    // and isn't replaced by the default.
    EXPECT_THAT(FailureOf([&] { self.GetData("charge", std::string()); }), HasSubstr("Can not cast key charge with"));
}

TEST_F(AbilityTest, ARunIsReportedAndEndsWhenItIsCancelled) {
    AbilityContext given;
    auto cancel = Execute(*Describe("{id: wave, type: Explosion}"), hero, given);
    // Execute takes the context by const reference and yet notes the ability in it, so the caller
    // can see what was run with it.
    EXPECT_EQ(given.ability->id, "wave");
    // An addition has no run of its own to report: it changes other abilities, and the list still
    // holds the wave alone.
    Execute(*Describe("{id: more, type: BulletAddition}"), hero);
    EXPECT_THAT(told, ElementsAre("start wave"));
    cancel();
    test.Frames(1);
    EXPECT_THAT(told, ElementsAre("start wave", "end wave"));

    Execute(*Describe("{id: shot, bullet: {emissions: [{}], speed: 1}}"), hero);
    // The wave runs beside the shot to show that ending the bullet abilities leaves it alone. It
    // ends with the second call.
    Execute(*Describe("{id: wave, type: Explosion}"), hero);
    told.clear();
    auto& running = *Runtime::OnBattle().AbilityContextController;
    running.EndAllBulletAbilitiesNow();
    test.Frames(2);
    EXPECT_THAT(told, ElementsAre("end shot"));
    running.EndAllAbilitiesNow();
    test.Frames(2);
    EXPECT_THAT(told, ElementsAre("end shot", "end wave"));
}

TEST_F(AbilityTest, AShotInFlightEndsWithWhatItHasSetOff) {
    Enemy({0, 0, 2});
    // The shot must outlive its hit, or it would have ended by itself before the test ends it.
    auto pierce = Describe("{id: pierce, bullet: {emissions: [{}], speed: 5, disableDestroyAfterCollision: true}}");
    // The hero has nobody to aim at here, so switchTarget has to hand on the enemy that was hit as
    // the target of burn.
    pierce->bullet.executeAbilityOnDamage = {
        {.switchTarget = true, .ability = Describe("{id: burn, type: Enchantment, enchantment: {target: Target}}")}};
    AbilityContext run;
    // rage and pierce get the same context object and so share its id. The end of the shot must
    // take burn along, which it set off, but not rage.
    Execute(*Describe("{id: rage, type: Enchantment}"), hero, run);
    Execute(*pierce, hero, run);
    test.Seconds(0.6);
    EXPECT_THAT(std::exchange(told, {}), ElementsAre("start rage", "start pierce", "start burn"));
    Runtime::OnBattle().AbilityContextController->EndAllBulletAbilitiesNow();
    test.Frames(2);
    EXPECT_THAT(told, testing::UnorderedElementsAre("end pierce", "end burn")) << "what began before it goes on";
}

TEST_F(AbilityTest, TheLogWarnsOfWhatRunsLongUnlessItHasNoEnd) {
    std::string warnings;
    listening += LogLines().Subscribe([&](LogLevel level, std::string_view text, auto) {
        if (level == LogLevel::Warning) warnings += text;
    });
    // ghost and storm have a set time of 25 seconds, so both are still running after 20.5. hum has
    // no life time and may go on for ever, which is no reason for a warning.
    for (auto* ability : {"{id: hum, type: Enchantment}",
                          "{id: ghost, type: Enchantment, enchantment: {useLifeTime: true, lifeTime: 25, "
                          "allowWalkThroughWalls: true}}",
                          "{id: storm, type: Meteorit, meteorit: {duration: 25}}"})
        Execute(*Describe(ability), hero);
    test.Seconds(20.5);
    for (auto* id : {"ghost", "storm"}) EXPECT_THAT(warnings, HasSubstr(id));
    EXPECT_THAT(warnings, testing::Not(HasSubstr("hum")));
}

TEST_F(AbilityTest, ADeadOwnerExecutesOnlyChildAbilities) {
    hero.isDie = true;
    auto wave = Describe("{id: wave, type: Explosion}");
    Execute(*wave, hero);
    EXPECT_THAT(told, IsEmpty());
    // The radius doesn't matter here. Any override makes the context a child, and that is what
    // lets a dead owner's ability run.
    Execute(*wave, hero, AbilityContext().WithRadiusOverride(1));
    EXPECT_THAT(told, SizeIs(1));
}

TEST_F(AbilityTest, ARunThatFailsIsNeverFinished) {
    // The start is told before the failure. No frame passes in between, so the error arises within
    // Execute, which logs it and doesn't throw.
    Execute(*Describe("{id: cloud, type: Explosion, explosion: {spawnFx: OurHit}}"), hero);
    EXPECT_THAT(told, ElementsAre("start cloud"));
    EXPECT_THAT(test.TakeErrors(), ElementsAre(testing::HasSubstr("OurHit has no effect that takes a radius")));
}

TEST_F(AbilityTest, AnExplosionHitsEachOnceAndPushesOutwards) {
    auto &inside = Enemy({0, 0, 2}), &later = Enemy({4, 0, 0}), &outside = Enemy({0, 0, -9});
    // At the signal neither list has grown yet: 0 and 0 in the first wave, 1 and 1 in the second.
    // A push before the damage would give 1 and 0.
    listening += Self(inside).onHit().Subscribe(
        [&](auto...) { EXPECT_EQ(Self(inside).impacts.size(), inside.hits.size()) << "the damage comes first"; });
    Execute(*Describe("{id: wave, type: Explosion, explosion: {radius: 3, doImpact: true, impactForce: 2}}"), hero);
    // At 4 it stood outside the radius of 3 when the wave began. Moving it in afterwards must not
    // get it hit.
    later.Owner().SetPosition({1, 0, 0});
    test.Seconds(1);
    EXPECT_THAT(inside.hits, ElementsAre(10));
    // The force is multiplied by the damage: 2 * 10 = 20.
    EXPECT_NEAR(glm::length(Self(inside).impacts.at(0)), 20, 1e-3);
    EXPECT_THAT(later.hits, IsEmpty()) << "it came too late";
    EXPECT_THAT(outside.hits, IsEmpty());

    // The curve scales the radius from 0 up to 8. The fighter at 2 is reached on the way and gets
    // one more hit, although the wave stays over him while it grows.
    Execute(*Describe(R"({id: growing, type: Explosion,
                         explosion: {radius: 8, useRadiusCurve: true, radiusCurve: [[0, 0], [1, 1]]}})"),
            hero);
    test.Seconds(1.5);
    EXPECT_THAT(inside.hits, SizeIs(2));
    EXPECT_THAT(outside.hits, IsEmpty()) << "it isn't there yet";
}

TEST_F(AbilityTest, ASweepHitsWhatIsInFront) {
    // An angle of 90 reaches 45 degrees to either side, so side and behind are left out by
    // direction, not by distance. front is 3.04 away from the hero, so comparing the distance of
    // centres with 3 would miss it.
    auto &front = Enemy({0.5f, 0, 3}), &side = Enemy({3, 0, 0}), &behind = Enemy({0, 0, -3});
    Execute(*Describe("{id: sweep, type: Melee, melee: {angle: 90, distance: 3}}"), hero);
    test.Frames(3);
    EXPECT_THAT(front.hits, ElementsAre(10));
    EXPECT_THAT(side.hits, IsEmpty());
    EXPECT_THAT(behind.hits, IsEmpty());
    EXPECT_THAT(told, ElementsAre("start sweep", "end sweep"));

    // At 1000 blows a second the pause is shorter than a frame, so the rate holds nothing back and
    // a missing hit can't be due to it.
    Execute(*Describe(R"({id: spin, type: Melee, melee: {distance: 3, multiDamage: true, ratePerTarget: 1000,
                                                         spawnFx: OurHit}})"),
            hero);
    test.Frames(3);
    const std::size_t hits = front.hits.size();
    hero.isDie = true;
    test.Frames(3);
    // Three frames pass after his death, but just one more blow lands.
    EXPECT_THAT(front.hits, SizeIs(hits + 1)) << "the blow in which he dies is still struck";
}

TEST_F(AbilityTest, AnAbilityExecutesAnother) {
    auto& enemy = Enemy({0, 0, 4});
    auto shot = Describe("{id: shot, bullet: {emissions: [{}], damageType: Absolute, damageCoefficient: 7}}");
    // The burst starts where the shot hit and deals the shot's 7 instead of the 10 that the hero's
    // power would give. After 0.35 seconds its delay is still running, after 0.65 it has struck.
    ExecuteAdditionAbility burst{.switchAttackSpawn = true,
                                 .switchDamage = true,
                                 .delay = 0.2f,
                                 .ability = Describe("{id: burst, type: Explosion}")};
    shot->bullet.executeAbilityOnDamage = {burst};
    Execute(*shot, hero);
    test.Seconds(0.35);
    EXPECT_THAT(enemy.hits, ElementsAre(7));
    test.Seconds(0.3);
    EXPECT_THAT(enemy.hits, ElementsAre(7, 7));
}

TEST_F(AbilityTest, AdditionsMakeTheBaseAttackGrow) {
    // Assets are shared, so the attack is copied before it is modified. The last check would find
    // added emissions if the copy shared them.
    auto attack = LoadAsset<AbilityNextGen>("StraightShot")->Copy();
    auto more = Describe(R"({type: BulletAddition, bulletAddition: {emissions: [{rotation: [0, 30, 0]}],
                             doMultiplyEmission: true, doMultiplyEmissionTimes: 1.5, bounceFromObstacles: true,
                             bounceFromObstaclesCount: 2}})");
    more->Modify(*attack);
    more->Modify(*attack);
    auto& bullet = dynamic_cast<AbilityNextGen&>(*attack).bullet;
    EXPECT_EQ(bullet.repeatEmissionCount, 3) << "two rounds, then one and a half times as many";
    // Its own emission and the two added make 3 directions, and 3 rounds of them make 9 shots. The
    // bounces stay at 2 and don't add up to 4.
    EXPECT_THAT(bullet.AllEmissions(), SizeIs(9));
    EXPECT_EQ(bullet.bounceFromObstaclesCount, 2);
    EXPECT_THAT(LoadAsset<AbilityNextGen>("StraightShot")->bullet.emissions, SizeIs(1))
        << "the game's own is as it was";
}

/// Executes each ability in the content once, except for the wheel and those that spawn enemies.
TEST_F(AbilityTest, EveryAbilityOfTheGameRuns) {
    Runtime::OnBattle().LevelController = &Object::Make("level").Add<TestLevel>();
    auto& target = Enemy({0, 0, 1.2f});
    self.others = {&target};
    for (auto& name : Engine::Assets().NamesOf("AbilityNextGen")) {
        target.hits.clear();
        auto ability = LoadAsset<AbilityNextGen>(name);
        EXPECT_EQ(ability->id, name);
        using enum AbilityType;
        if (ability->type == AbilityChoice || ability->type == EnemySpawn || ability->bullet.enemy) continue;
        // The target is healed before each ability, so that what earlier ones did to it can't kill
        // it.
        target.hp.SyncValue(1000);
        auto exact = std::dynamic_pointer_cast<AbilityNextGen>(ability->Copy());
        // Without this a lob may land beside the target by chance, and the check for hits would
        // fail now and then.
        exact->bullet.maxLandingRadiusDeviation = 0;
        auto cancel = Execute(*exact, hero);
        test.Seconds(1.5);
        cancel();
        // A module that does no damage and sets off nothing on collision can't be expected to
        // leave a hit.
        auto onlyShows = [](auto& module) {
            return module.damageType == DamageType::None && module.executeAbilityOnCollision.empty();
        };
        // Bullet is the enumerator here: using enum hides the struct of that name. Each module is
        // judged just for its own type, since an ability has both.
        if (ability->type == Bullet ? onlyShows(exact->bullet)
                                    : ability->type == Explosion && onlyShows(exact->explosion))
            continue;
        // Abilities of other types, such as enchantments, pass if they run without an error.
        for (auto hurts : {Bullet, Melee, Explosion, LightningSpell, SimpleDamage})
            if (ability->type == hurts) EXPECT_THAT(target.hits, testing::Not(IsEmpty())) << name;
        // The loop goes over a copy, because removing an enchantment changes the list that it is
        // held in. What stayed would act on the target during the next ability.
        for (auto& held : std::vector(Self(target).Enchantments())) Self(target).UnApplyEnchantment(*held.ability);
        test.Frames(2);
    }
}
