/*
 * Runs single behaviour tasks on enemies in the arena and checks jumps, teleports, hiding,
 * spawning, aiming and borrowed clips, above all what is left when a stun, a death or the end of
 * the battle cuts them short. Most tests wrap one task in a small tree that sets a flag once the
 * task has succeeded, then step frames and read the flag along with the enemy's place, bars and
 * collider. Others let a whole enemy act by itself and wait, up to a limit of frames, for the
 * moment they need. Content that can't work is checked by its error message.
 */
#include "abilities/IAbilityEnemy.h"
#include "abilities/bullets/BulletWorld.h"
#include "battle/actors/EnemyArena.h"
#include "battle/actors/combat/AttackLine.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/EnemyAnimationController.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "battle/actors/enemies/EnemyUI.h"
#include "core/pools/SOContext.h"
#include "engine/animation/Animator.h"
#include "engine/draw/Theme.h"
#include "engine/draw/arena/IconView.h"
#include "engine/draw/arena/LabelView.h"
#include "engine/draw/arena/LineView.h"
#include "engine/draw/models/ModelView.h"
#include "engine/physics/Physics.h"

namespace {

struct LeapsAndTricksTest : EnemyArena {
    /// Adds an enemy that runs this task once, then sets the variable `done`, and follows the hero.
    Enemy& Doing(const std::string& task, glm::vec3 place = {0, 0, 8}) {
        // The steps form a sequence, so a task that fails leaves `done` unset; the test of the
        // counters reads its answers that way. The half second of waiting keeps the enemy in place
        // long enough to check where the task has left it.
        return Bring(place, "sequence: [{" + task +
                                "}, {SetFlag: {flag: $done}}, {BDTimerDecision: {duration: 0.5}}, "
                                "{repeat: {BTFollowTargetAction: {target: $Target}}}]");
    }
    // Reads the variable without a null check, so it suits only trees that name $done, such as
    // those made by Doing.
    static bool IsDone(const Enemy& enemy) { return *Tree(enemy).variables.Find<bool>("done"); }
    void Finish(Enemy& enemy) {
        test.Frames(2);
        // The limit of 120 frames, two seconds, turns a task that never ends into a failed check
        // instead of an endless loop.
        for (int frame = 0; frame < 120 && !IsDone(enemy); ++frame) test.Frames();
        EXPECT_TRUE(IsDone(enemy));
    }
    static float Opacity(const Enemy& enemy) { return enemy.Owner().FindInChildren<ModelView>()->opacity; }
    static bool HasBars(const Enemy& enemy) { return enemy.UI()->Owner().IsActive(); }
    static bool IsSolid(const Enemy& enemy) { return enemy.Owner().Find<CapsuleCollider>()->IsEnabled(); }
};

}  // namespace

TEST_F(LeapsAndTricksTest, AJumpIsAnArcAndItWalksOnAfterIt) {
    auto& enemy = Doing("BTJumpToTargetAction: {target: $Target, minDistance: 4, maxDistance: 4, maxHeight: 3}");
    // About the middle of the jump: from z = 8 to z = 4 that is z = 6, at the full height of 3.
    test.Seconds(0.53);
    EXPECT_LT(glm::distance(Place(enemy), {0, 3, 6}), 0.3f);
    Finish(enemy);
    EXPECT_LT(glm::distance(Place(enemy), {0, 0, 4}), 0.3f);
    test.Seconds(2.5);
    // The agent has to take over again after the landing, or the enemy would stay at a distance of
    // 4.
    EXPECT_LT(Apart(enemy), 1.8f);

    auto& hasty = Doing("BTJumpRandomAction: {minDistance: 3, maxDistance: 3}");
    hasty.attackSpeed.SetValue(hasty.attackSpeed.Value() * 1.5f);
    // At 1.5 times its attack speed this jump ends between 0.6 and 0.8 seconds, so both sides of
    // that span are checked.
    test.Seconds(0.6);
    EXPECT_FALSE(IsDone(hasty));
    test.Seconds(0.2);
    EXPECT_TRUE(IsDone(hasty));
}

TEST_F(LeapsAndTricksTest, AStunEndsTheChargeOfTheWarden) {
    auto& warden = Bring("Warden", {0, 0, 8});
    auto isCharging = [&] { return warden.Owner().Find<IAbilityEnemy>()->Holds("WardenCharge"); };
    // The charge comes when the enemy chooses it, so the test waits up to 1800 frames, 30 seconds.
    for (int frame = 0; frame < 1800 && !isCharging(); ++frame) test.Frames();
    ASSERT_TRUE(isCharging());
    // The stun starts and ends without a frame in between; even so it has to break off the charge.
    warden.Stun(true);
    warden.Stun(false);
    test.Frames(3);
    EXPECT_FALSE(isCharging()) << "it would rush back to the middle, still in its armour";
}

TEST_F(LeapsAndTricksTest, ATeleportHasFourKindsOfGoal) {
    // `around` is the place from which the distance is measured, and `least` and `most` are its
    // limits with a little slack.
    struct Case {
        const char* goal;
        glm::vec3 around;
        float least, most;
    };
    // The point is measured from itself and the player's case from the hero in the origin. The
    // angle case expects a place near z = -10, on the far side of the hero from the start at z =
    // 8. The random case is measured from that start, where the least of 0.01 shows that the enemy
    // has moved at all.
    for (auto& [goal, around, least, most] : std::vector<Case>{
             {"targetType: Point, point: [3, 0, -4]", {3, 0, -4}, 0, 0.2f},
             {"targetType: Player, target: $Target, minDistance: 3, maxDistance: 4", {0, 0, 0}, 2.9f, 4.1f},
             {"targetType: AngleToTarget, target: $Target", {0, 0, -10}, 0, 1},
             {"targetType: Random, minDistance: 1, maxDistance: 2", {0, 0, 8}, 0.01f, 2.1f},
         }) {
        SCOPED_TRACE(goal);
        auto& enemy = Doing(std::string("BTTeleportationMoveAction: {clipDuration: 0.3, ") + goal + "}");
        // The clip lasts 0.3 seconds: at 0.25 the enemy can still be aimed at, at 0.5 it is hidden
        // and already stands at its goal.
        test.Seconds(0.25);
        EXPECT_TRUE(enemy.CanAim());
        test.Seconds(0.25);
        EXPECT_FALSE(enemy.CanAim() || HasBars(enemy));
        EXPECT_THAT(glm::distance(Flat(Place(enemy)), around), testing::AllOf(testing::Ge(least), testing::Le(most)));
        Finish(enemy);
        EXPECT_TRUE(enemy.CanAim() && HasBars(enemy));
        // The agent has to be released after the teleport, or the enemy could not follow the hero
        // any more.
        EXPECT_FALSE(enemy.Owner().Find<NavAgent>()->IsStopped());
        // Removes the enemy so that it can't get in the way of the next case.
        enemy.Owner().Destroy();
    }
}

TEST_F(LeapsAndTricksTest, WithoutGroundTargetOrSpeedItStays) {
    auto& far = Object::Make("far");
    far.SetPosition({100, 0, 0});
    // Each task lacks something it needs: ground near its target, a target, a point or any speed.
    for (std::string task :
         {"BTTeleportationMoveAction: {targetType: Player, target: $Far, maxDistance: 2}",
          "BTTeleportationMoveAction: {targetType: AngleToTarget, target: $Nobody}",
          "BTTeleportationMoveAction: {targetType: Point}", "BTJumpToTargetAction: {target: $Nobody}",
          "BTJumpRandomAction: {minDistance: 3, maxDistance: 3}"}) {
        auto& enemy = Doing(task);
        // Set before the first frame, so the tree finds the object when it starts the task.
        Tree(enemy).variables.Set("Far", Ref<Object>(&far));
        if (task.starts_with("BTJumpRandom")) enemy.movementSpeed.SetValue(0);
        test.Seconds(0.9);
        // A task that has nowhere to go still takes its time. Ending at once, it could be repeated
        // by a tree in every frame.
        EXPECT_FALSE(IsDone(enemy)) << task;
        Finish(enemy);
        // It ends as a success, but the enemy hasn't left its place.
        EXPECT_LT(glm::distance(Place(enemy), {0, 0, 8}), 0.2f) << task;
        enemy.Owner().Destroy();
    }
}

TEST_F(LeapsAndTricksTest, DeathEndsAJumpAndATeleport) {
    auto& jumps = Doing("BTJumpToTargetAction: {target: $Target, minDistance: 6, maxDistance: 6}");
    auto& blinks =
        Doing("BTTeleportationMoveAction: {targetType: Point, point: [3, 0, -4], clipDuration: 0.4}", {3, 0, 8});
    // Both are caught midway: the jump is in the air, and the teleport's clip of 0.4 seconds isn't
    // over.
    test.Seconds(0.25);
    jumps.Die();
    blinks.Die();
    test.Seconds(1);
    // The dead jumper comes down to the ground where it was, well short of its landing at z = 2.
    EXPECT_NEAR(Place(jumps).y, 0, 0.2);
    EXPECT_GT(Place(jumps).z, 6);
    // The teleport must not be completed after the death, so this one is still near its start at z
    // = 8.
    EXPECT_GT(Place(blinks).z, 7);
}

TEST_F(LeapsAndTricksTest, AHiddenEnemyBecomesVisibleAgain) {
    auto& shade = Doing("BTMakeInvisibleAction: {alpha: 0, attackable: false, duration: 5}");
    test.Frames(3);
    EXPECT_EQ(Opacity(shade), 0);
    EXPECT_FALSE(shade.CanAim() || HasBars(shade) || IsSolid(shade));
    // Five seconds of hiding have hardly begun; the stun has to undo opacity, aim, bars and
    // collider within the call.
    shade.Stun(true);
    EXPECT_EQ(Opacity(shade), 1);
    EXPECT_TRUE(shade.CanAim() && HasBars(shade) && IsSolid(shade));

    auto& mole = Bring("Mole", {3, 0, 8});
    // The mole hides of its own accord, so the test waits for it, at most 400 frames.
    for (int frame = 0; frame < 400 && Opacity(mole) > 0; ++frame) test.Frames();
    EXPECT_FALSE(mole.CanAim() || HasBars(mole) || IsSolid(mole));
    hero->Die();
    test.Seconds(0.5);
    EXPECT_NEAR(Place(mole).y, 0, 0.1) << "with nobody to fight it waits under the ground, and doesn't fall";
    hero->Resurrect();
    // The mole's tree was interrupted while it was hidden, and this stun has to bring it back in
    // full.
    mole.Stun(true);
    mole.Stun(false);
    test.Frames(3);
    EXPECT_TRUE(mole.CanAim() && HasBars(mole) && IsSolid(mole));
}

TEST_F(LeapsAndTricksTest, CountersCountAndAreCompared) {
    struct Case {
        const char* question;
        bool answer;
    };
    // The counter goes to -7, and the remainder keeps the sign as in C++: -7 % 3 is -1, not 2.
    // That answers the first four questions. In the last one the divisor is a variable holding 0:
    // the comparison fails as a whole, even though it asks for "not equal".
    for (auto& [question, answer] : std::vector<Case>{{"mod: 3, operation: EqualTo, integer2: -1", true},
                                                      {"mod: 3, operation: EqualTo, integer2: 2", false},
                                                      {"mod: 3, operation: LessThan, integer2: -1", false},
                                                      {"mod: 3, operation: GreaterThanOrEqualTo, integer2: -1", true},
                                                      {"mod: $Zero, operation: NotEqualTo, integer2: 5", false}}) {
        auto& enemy = Doing(std::string("sequence: [{IncInt: {shadedValue: $N, value: -7}}, ") +
                            "{IntModComparison: {integer1: $N, " + question + "}}]");
        test.Frames();
        EXPECT_EQ(IsDone(enemy), answer) << question;
        enemy.Owner().Destroy();
    }
}

TEST_F(LeapsAndTricksTest, ImpossibleValuesAreContentErrors) {
    // These values are refused while the tree is being read, before an enemy runs it. Only the end
    // of each message is compared.
    for (auto [task, problem] : std::vector<std::pair<std::string, std::string>>{
             {"BTJumpRandomAction: {jumpSpeed: 0}", "BTJumpRandomAction: jumpSpeed must be above 0"},
             {"IntModComparison: {mod: 0}", "IntModComparison: mod must not be 0"},
             {"BTSpawnEnemyAction: {enemyCount: 2}", "BTSpawnEnemyAction: it has no enemies to spawn"},
             {"BTWalkToTargetAction: {speedMultiplier: 0}", "BTWalkToTargetAction: speedMultiplier must be above 0"}})
        EXPECT_THAT(FailureOf([&, &task = task] { Think(task); }), testing::EndsWith(problem));

    auto& legless = Object::Make("Legless");
    // Kept inactive until both components are attached, so that they start together.
    legless.SetActive(false);
    auto& enemy = legless.Add<Enemy>();
    legless.Add<EnemyAttack>();
    legless.SetActive(true);
    enemy.Enable(true);
    Bring({0, 0, 8}, "repeat: BTEquipAbilityAction");
    test.Frames(2);
    // The list is exact: the task is set to repeat, but its error appears once.
    EXPECT_THAT(test.TakeErrors(), testing::ElementsAre(testing::HasSubstr("The enemy Legless has no NavAgent"),
                                                        testing::HasSubstr("not implemented")));
}

TEST_F(LeapsAndTricksTest, AFasterWindUpHoldsAtOnceAndAnAbilityIsNoAttack) {
    auto& enemy =
        Doing("sequence: [{ChangeAttackAnimationMul: {value: 2}}, {BTExecuteAbilityAction: {nextGenAbility: Fan}}]");
    // An ability run by the tree must not be announced as an attack, so a call here fails the
    // test.
    enemy.onAttack.Subscribe([](Ability&) { ADD_FAILURE(); });
    auto& label = Object::Make("Name", &enemy.Owner());
    label.Add<LabelView>();
    // Writes its text into the LabelView of the same object, which is therefore added first, and
    // takes the enemy from further up the hierarchy.
    label.Add<DebugEnemyName>();
    test.Frames(2);
    EXPECT_EQ(enemy.Owner().Find<Animator>()->Number("AttackSpeed"), 2);
    EXPECT_THAT(label.Find<LabelView>()->text, testing::MatchesRegex(R"(Biter lvl\. 1 [0-9]+ \[[0-9]+/[0-9]+\])"));
}

TEST_F(LeapsAndTricksTest, ATreeOnTheHeroHearsOfHitsAndHoldsHisFire) {
    auto& tree = hero->Owner().Add<BehaviourTree>();
    // The tree waits until the flag $Hit is set and only then lets the hero shoot. The last task
    // needs a NavAgent, which the hero hasn't got, so it ends in the error expected below.
    tree.SetBehaviour(Think(R"(
sequence:
  - {repeat: {FlagIs: {flag: $Hit}}, until: success}
  - BTSetAllowAttackAction: {value: true}
  - BTRandomPositionAction
)"));
    tree.Start();
    test.Frames(3);
    EXPECT_FALSE(hero->Attack()->allowAttack);
    hero->TakeDamage("test", nullptr, {1, false, false}, AttackType::Default);
    test.Frames(2);
    EXPECT_TRUE(hero->Attack()->allowAttack);
    // The flag marks a single hit and is cleared again, or a later wait for it would succeed at
    // once.
    EXPECT_FALSE(*tree.variables.Find<bool>("Hit"));
    EXPECT_THAT(test.TakeErrors(), testing::ElementsAre(testing::HasSubstr("its object has no NavAgent")));
}

TEST_F(LeapsAndTricksTest, TheBroodMotherIsShieldedByHerYoungAndFeelsTheirWounds) {
    auto& mother = Bring("BroodMother", {0, 0, 7});
    // Strikes any fighter for 20 but reads the mother's health, so it also shows damage passed on
    // to her. The 0.4 seconds give that damage time to arrive.
    auto loss = [&](Combat& hit) {
        float before = mother.hp.Value();
        hit.TakeDamage("test", nullptr, {20, false, false}, AttackType::Default);
        test.Seconds(0.4);
        return before - mother.hp.Value();
    };
    test.Seconds(2);
    // The mother comes first in the list, so more than two entries mean at least two young.
    ASSERT_GT(level.enemies.size(), 2u);
    // With her young alive less than half of the 20 gets through, while a blow to one of them
    // costs her the full 20.
    EXPECT_LT(loss(mother), 10);
    EXPECT_EQ(loss(*level.enemies[1]), 20);
    for (std::size_t i = 1; i < level.enemies.size(); ++i) level.enemies[i]->Die();
    test.Seconds(0.2);
    // With the young dead the shield is gone, and she takes the whole hit.
    EXPECT_EQ(loss(mother), 20);
}

TEST_F(LeapsAndTricksTest, AnEnemyThatDiesBeforeItAppearsStaysHidden) {
    Doing("BTSpawnEnemyAction: {enemies: [Fuse], prefFx: EnemyArrival, fxDelay: 0.3}");
    test.Frames(3);
    // The spawned enemy is already in the list, although its arrival effect still has the delay of
    // 0.3 seconds to run.
    auto& called = *level.enemies.at(1)->Owner().Find<Enemy>();
    called.onAttack.Subscribe([](Ability&) { ADD_FAILURE() << "it has exploded"; });
    called.Die();
    // Nothing was visible yet, so there is no death effect to wait for and the death is complete
    // at once.
    EXPECT_TRUE(called.dieFxComplete);
    // Longer than the delay, so an arrival that went ahead regardless of the death would have
    // shown the enemy by now.
    test.Seconds(0.6);
    EXPECT_FALSE(called.Owner().IsActive());
}

TEST_F(LeapsAndTricksTest, ABattleMayEndInMidAir) {
    Doing("BTJumpToTargetAction: {target: $Target, minDistance: 6, maxDistance: 6, landingMark: LandingMark}");
    Doing("BTMakeInvisibleAction: {duration: 5}", {3, 0, 8});
    // The landing mark lies at the root of the scene and not below the enemy, so it doesn't vanish
    // with its owner by itself; the interrupted task has to remove it.
    auto marks = [] { return std::ranges::count(Engine::Scenes().Active()->Roots(), "LandingMark", &Object::name); };
    test.Seconds(0.3);
    EXPECT_EQ(marks(), 1);
    for (auto& enemy : level.enemies) enemy->Owner().Destroy();
    test.Frames(2);
    EXPECT_EQ(marks(), 0);
    // The ray runs from z = 5 to z = 9 through the place of the hidden enemy at z = 8: no collider
    // may be left there.
    EXPECT_FALSE(Engine::Physics().Ray({3, 0.5f, 5}, {0, 0, 1}, 4, Layers::Mask({"Enemy"})));
}

TEST_F(LeapsAndTricksTest, AFlatPartRollsToItsTarget) {
    auto& enemy = Doing(
        "RotateTowardsPart: {source: $Animator, target: $Target, usePhysics2D: true, "
        "maxLookAtRotationDelta: 30}",
        {4, 0, 0});
    // At 30 degrees a step even a half turn takes only six steps, and 0.4 seconds are 24 frames.
    test.Seconds(0.4);
    EXPECT_TRUE(IsDone(enemy));
    // A flat part points with its x axis, which has to lead from x = 4 to the hero in the origin.
    EXPECT_LT(glm::distance(enemy.Owner().Rotation() * glm::vec3(1, 0, 0), {-1, 0, 0}), 0.05f);
}

TEST_F(LeapsAndTricksTest, AnAimLineTurnsAboutTheMiddleOfTheWorld) {
    hero->Owner().SetPosition({3, 0, 0});
    auto& enemy = Doing("BTShowAttackLineAction: {target: $Target, rotation: [0, 180, 0]}", {0, 0, 3});
    test.Frames(3);
    auto lines = enemy.Owner().FindAllInChildren<LineView>();
    // Other lines may hang on the enemy too; only those tagged as effects belong to the aim.
    std::erase_if(lines, [](auto* line) { return line->Owner().tag != "FX"; });
    // The half turn is applied to the target's place about the origin: (3, 0, 0) becomes (-3, 0,
    // 0). From the enemy at (0, 0, 3) the line runs through that point on to (-6, 0, -3). Turned
    // about the enemy, it would have led towards larger z.
    EXPECT_LT(glm::distance(Flat(lines.at(0)->points.at(1)), {-6, 0, -3}), 0.1f);
}

TEST_F(LeapsAndTricksTest, WhoFightsForTheHeroAimsAndShootsInBlue) {
    auto& enemy =
        Bring({0, 0, 3},
              "sequence: [{BTShowAttackLineAction: {target: $Target, lineColor: \"#ff0000\", duration: 0.5}}, "
              "{BTAttackAction: {fireOnce: true, ability: AimedShot}}, {BDTimerDecision: {duration: 1}}]");
    Bring({0, 0, 8}, "BDTimerDecision: {duration: 9}");  // whom he fights once he is charmed
    auto& shots = Runtime::OnBattle().BulletWorld->Bullets();
    // The last pass goes back to the enemy's side, to show that the colours return as well.
    for (bool isCharmed : {false, true, false}) {
        enemy.Attack().SetBattleSide(isCharmed ? BattleSide::Player1() : BattleSide::Enemy());
        for (int frame = 0; frame < 300 && !enemy.Owner().FindInChildren<AttackLine>(); ++frame) test.Frames();
        // One more frame lets the new line be set up; only then is it looked up for the checks.
        test.Frames();
        auto* line = enemy.Owner().FindInChildren<AttackLine>();
        ASSERT_TRUE(line);
        // On the hero's side the theme's colour for allies takes precedence over the red in the
        // task.
        EXPECT_EQ(line->Owner().Find<LineView>()->colour, isCharmed ? Engine::Theme()["ally"] : Colour(1, 0, 0));
        for (int frame = 0; frame < 300 && shots.empty(); ++frame) test.Frames();
        ASSERT_FALSE(shots.empty());
        EXPECT_EQ(shots.front().model->Find<IconView>()->icon,
                  LoadAsset<Icon>(isCharmed ? "FriendsShot" : "TheirShot"));
        // The hit effect appears when the shot is over, so the pool is read only after the last
        // bullet has gone.
        for (int frame = 0; frame < 300 && !shots.empty(); ++frame) test.Frames();
        auto& sparks = Runtime::Context().GetPool(LoadAsset<Template>(isCharmed ? "FriendsHit" : "TheirHit"));
        // The difference is the number of effects in use. It is 1 in the third pass too, so the
        // effect of the first has been given back by then.
        EXPECT_EQ(sparks.Length() - sparks.Available(), 1);
    }
}

TEST_F(LeapsAndTricksTest, AnAttackMayBorrowAClipAndGivesItBack) {
    auto& enemy = Doing("BTAttackAction: {animationClip: Leap}");
    auto& body = *enemy.Owner().Find<Animator>();
    float own = body.ClipLength("Attack");
    // If the enemy's own clip were as long as the borrowed one, the checks below could not tell
    // them apart.
    ASSERT_NE(own, 0.4f);
    test.Frames(3);
    EXPECT_EQ(body.ClipLength("Attack"), 0.4f);
    // The stun cuts the attack short; the clip has to be handed back and the attack ended within
    // this call.
    enemy.Stun(true);
    EXPECT_EQ(body.ClipLength("Attack"), own);
    EXPECT_FALSE(enemy.Owner().Find<EnemyAnimationController>()->InAttack()) << "that clip never says that it is over";
}
