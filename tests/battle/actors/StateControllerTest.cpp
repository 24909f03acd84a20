#include "battle/actors/decisions/StateController.h"

#include "battle/actors/EnemyArena.h"
#include "battle/actors/actions/MovingActions.h"
#include "battle/actors/actions/SimpleActions.h"
#include "battle/actors/decisions/EnemyDecisions.h"
#include "battle/actors/enemies/EnemyAnimationController.h"

using StateControllerTest = EnemyArena;

TEST_F(StateControllerTest, AMindOfStatesGoesFromOneToTheNext) {
    auto& enemy = Bring({0, 0, 5}, "BDTimerDecision: {duration: 99}");
    auto& body = *enemy.Owner().Find<EnemyAnimationController>();
    StateController<std::string> mind(enemy);
    int entered = 0;
    auto ready = std::make_unique<SequenceDecision>();
    ready->AddDecision(std::make_unique<TimerDecision>(0.5f)).AddDecision(std::make_unique<SpawnCompleteDecision>());
    ready->OnSuccess = [&] { mind.ChangeState("end"); };
    mind.AddState("rise")
        .AddAction(std::make_unique<SpawnAction>())
        .AddAction(std::make_unique<CallbackAction>([&] { ++entered; }))
        .AddDecision(std::make_unique<NotInAttack>(std::move(ready)));
    mind.AddState("end").AddAction(std::make_unique<SuicideAction>());
    auto isOver = [&] {
        mind.Update();
        mind.Update();
        return enemy.isDie;
    };

    mind.ChangeState("rise");
    EXPECT_EQ(entered, 0) << "not before its first frame";
    mind.Update();
    mind.ChangeState("rise");
    mind.ChangeState("unknown");
    EXPECT_EQ(entered, 1);
    EXPECT_TRUE(std::exchange(body.InSpawn, false));
    EXPECT_FALSE(isOver());
    test.Seconds(0.6);
    body.Spawn();
    EXPECT_FALSE(isOver());
    body.InSpawn = false;
    body.AdditionAttack();
    EXPECT_FALSE(isOver());
    body.InAdditionAttack = false;
    EXPECT_TRUE(isOver());
}

TEST_F(StateControllerTest, OneWhoIsCorneredRunsToTheFarthestWall) {
    auto& enemy = Bring({0, 0, 2}, "BDTimerDecision: {duration: 99}");
    test.Frames(2);
    RunAwayAction flight([&] { return &hero->Owner(); }, 5);
    flight.Initialize(enemy);
    flight.RunAwayIfClosestEdge();
    EXPECT_GT(glm::length(enemy.Owner().Find<NavAgent>()->Destination()), 9);
}
