#include "battle/actors/tasks/RegisterTasks.h"

#include "battle/actors/tasks/AttackTasks.h"
#include "battle/actors/tasks/BTShowAttackLineAction.h"
#include "battle/actors/tasks/Decisions.h"
#include "battle/actors/tasks/FacingTasks.h"
#include "battle/actors/tasks/PursuitTasks.h"
#include "battle/actors/tasks/SpecialTasks.h"
#include "battle/actors/tasks/WalkingTasks.h"
#include "engine/world/Types.h"

void RegisterTasks(Types& types) {
    types.Add<AttackOnCollisionAction>();
    types.Add<BDTimerDecision>();
    types.Add<BTAgentCompleteDecision>();
    types.Add<BTAngleMoveToTargetAction>();
    types.Add<BTAngleMovingAction>();
    types.Add<BTAttackAction>();
    types.Add<BTAttackCompleteDecision>();
    types.Add<BTCanSeeTargetDecision>();
    types.Add<BTDieStatusInList>();
    types.Add<BTExecuteAbilityAction>();
    types.Add<BTFollowTargetAction>();
    types.Add<BTHealthDecision>();
    types.Add<BTMoonWalkAction>();
    types.Add<BTNearPositionDecision>();
    types.Add<BTNearTargetDecision>();
    types.Add<BTRandomPositionAction>();
    types.Add<BTRemoveEnchantment>();
    types.Add<BTRotationAction>();
    types.Add<BTSetRandomRotation>();
    types.Add<BTShowAttackLineAction>();
    types.Add<BTSpawnEnemyAction>();
    types.Add<BTSubtractHealthFromDeadEnemies>();
    types.Add<BTSuicideAction>();
    types.Add<BTTargetExistDecision>();
    types.Add<BTTimerAttackCooldown>();
    types.Add<BTWalkToTargetAction>();
    types.Add<BTWalkToWall>();
    types.Add<BTWatchProgradeAction>();
    types.Add<BTWatchToTargetAction>();
    types.Add<ChangeAttackAnimationMul>();
    types.Add<CountAliveEnemiesLtThen>();
    types.Add<FollowOrAwayAction>();
    types.Add<RotateTowardsPart>();
    types.Add<RunAwayAction>();
    types.Add<WalkWithFixedAngleToTarget>();
}
