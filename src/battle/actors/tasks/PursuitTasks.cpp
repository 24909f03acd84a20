/*
 * Keeps an enemy at a distance from its target, by walking after it or by backing away from it.
 * Both tasks steer the navigation agent anew while they run and stop it when they finish.
 */
#include "battle/actors/tasks/PursuitTasks.h"

#include "battle/actors/enemies/EnemyAttack.h"
#include "core/tools/AITools.h"
#include "engine/base/Time.h"
#include "engine/navigation/NavAgent.h"

TaskStatus BTFollowTargetAction::OnTick() {
    if (*target) {
        rule->Execute();
        bool isNear = glm::distance(Position(), (*target)->Position()) < Agent().stoppingDistance;
        if (!isNear) return DoneWhen(AITools::IsAgentOnDestination(Agent()));
    }
    Stop();
    return TaskStatus::Success;
}

void BTMoonWalkAction::OnCreate() {
    EnemyTask::OnCreate();
    angularSpeed = Agent().angularSpeed;
}

void BTMoonWalkAction::OnStart() {
    // The agent must not turn the enemy towards its path, since OnTick turns it to the target.
    // OnEnd restores the speed saved in OnCreate.
    Agent().angularSpeed = 0;
    Agent().SetStopped(false);
    startTime = Engine::Time().Game();
    targetPosition = glm::vec3(0);
}

void BTMoonWalkAction::StepBack(float apart) {
    // With a `distance` of 5 and the target 2 away, the step is 1.5 to 3 long. Beyond `distance`,
    // it is still 0.5 to 1.
    float most = std::max(1.f, *distance - apart);
    targetPosition = AITools::GetReachableRandomDirectionPosition(Agent(), -Owner().Forward(), most / 2, most,
                                                                  Navigation::Area("Walkable"));
    if (targetPosition != glm::vec3(0)) Agent().SetDestination(targetPosition);
}

TaskStatus BTMoonWalkAction::OnTick() {
    glm::vec3 seen = *target ? (*target)->Position() : Position() + Owner().Forward();
    Turn(Owner(), seen - Position(), 10);
    Attack().lookOn = seen;
    // A new place is sought every tenth frame, or in each frame until one is found.
    bool isDue = Engine::Time().Frame() % 10 == 0;
    if (isDue || targetPosition == glm::vec3(0)) StepBack(glm::length(Flat(seen - Position())));
    return DoneWhen(Engine::Time().Game() - startTime >= *duration);
}

void BTMoonWalkAction::OnEnd() {
    Agent().angularSpeed = angularSpeed;
    Stop();
}
