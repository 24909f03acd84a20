/*
 * These tests run a state machine and two movement actions by hand on an enemy of the arena. The
 * long timer in his own behaviour keeps it out of the way, so the calls in the test decide what he
 * does. A state runs its actions and decisions on Update, and a decision that succeeds may switch
 * to another state.
 */
#include "battle/actors/decisions/StateController.h"

#include "battle/actors/EnemyArena.h"
#include "battle/actors/actions/MovingActions.h"
#include "battle/actors/actions/SimpleActions.h"
#include "battle/actors/decisions/EnemyDecisions.h"
#include "battle/actors/enemies/EnemyAnimationController.h"

using StateControllerTest = EnemyArena;

TEST_F(StateControllerTest, DecisionsChangeTheState) {
    auto& enemy = Bring({0, 0, 5}, "BDTimerDecision: {duration: 99}");
    auto& body = *enemy.Owner().Find<EnemyAnimationController>();
    StateController<std::string> mind(enemy);
    int entered = 0;
    auto ready = std::make_unique<SequenceDecision>();
    // The state ends only when half a second has passed and the spawning is over, and NotInAttack
    // around both also holds it back during an attack.
    ready->AddDecision(std::make_unique<TimerDecision>(0.5f)).AddDecision(std::make_unique<SpawnCompleteDecision>());
    ready->OnSuccess = [&] { mind.ChangeState("end"); };
    mind.AddState("rise")
        .AddAction(std::make_unique<SpawnAction>())
        .AddAction(std::make_unique<CallbackAction>([&] { ++entered; }))
        .AddDecision(std::make_unique<NotInAttack>(std::move(ready)));
    mind.AddState("end").AddAction(std::make_unique<SuicideAction>());
    // It takes two updates: the first lets the decision change the state, the second runs the
    // first actions of the new one.
    auto isOver = [&] {
        mind.Update();
        mind.Update();
        return enemy.isDie;
    };

    mind.ChangeState("rise");
    EXPECT_EQ(entered, 0) << "not before its first frame";
    mind.Update();
    // Neither the current state nor an unknown name may start the entry actions again.
    mind.ChangeState("rise");
    mind.ChangeState("unknown");
    EXPECT_EQ(entered, 1);
    // This clears the spawn flag as it checks it, so only the timer can hold the state back in the
    // next check.
    EXPECT_TRUE(std::exchange(body.InSpawn, false));
    EXPECT_FALSE(isOver());
    // The timer is through from here on. First a new spawn blocks the end, then an extra attack
    // does, each of them alone.
    test.Seconds(0.6);
    body.Spawn();
    EXPECT_FALSE(isOver());
    body.InSpawn = false;
    body.AdditionAttack();
    EXPECT_FALSE(isOver());
    body.InAdditionAttack = false;
    EXPECT_TRUE(isOver());
}

TEST_F(StateControllerTest, ACorneredEnemyRunsToTheFarthestWall) {
    auto& enemy = Bring({0, 0, 2}, "BDTimerDecision: {duration: 99}");
    test.Frames(2);
    RunAwayAction flight([&] { return &hero->Owner(); }, 5);
    flight.Initialize(enemy);
    flight.RunAwayIfClosestEdge();
    // The length is measured from the origin of the arena, not from the enemy.
    EXPECT_GT(glm::length(enemy.Owner().Find<NavAgent>()->Destination()), 9);
}

TEST_F(StateControllerTest, AnEnemyThatKeepsItsDistanceTurnsAtOnceAndStandsWhenItIsOver) {
    auto& enemy = Bring({0, 0, 0}, "BDTimerDecision: {duration: 99}");
    auto& legs = *enemy.Owner().Find<NavAgent>();
    // The hero is moved aside, since the enemy has to keep away from the feared object and not
    // from him.
    hero->Owner().SetPosition({5, 0, -9});
    auto& feared = Object::Make("feared");
    test.Frames(2);
    FollowOrAwayAction minding([&] { return &feared; }, 8, 4);
    minding.Initialize(enemy);
    // The legs are stopped first, so the next check proves that Enter releases them.
    legs.SetStopped(true);
    minding.Enter();
    EXPECT_FALSE(legs.IsStopped());
    // From 3 units on one side, the goal has to be about 6 units out on the other. No frame passes
    // between the two rounds, so one Execute must be enough to turn him.
    for (float side : {-1.f, 1.f}) {
        feared.SetPosition({0, 0, 3 * side});
        minding.Execute();
        EXPECT_NEAR(legs.Destination().z, -6 * side, 0.5f);
    }
    minding.Exit();
    EXPECT_TRUE(legs.IsStopped());
}
