/*
 * Enters the concrete task types in the registry that the caller passes in, with one Add for each
 * type. Add takes the type as a template argument, so the headers above have to supply the class
 * definitions. The entries are in alphabetical order, which makes a missing or repeated one easy
 * to spot.
 */
#include "battle/actors/tasks/RegisterTasks.h"

#include "battle/actors/tasks/AttackTasks.h"
#include "battle/actors/tasks/BTShowAttackLineAction.h"
#include "battle/actors/tasks/CounterTasks.h"
#include "battle/actors/tasks/Decisions.h"
#include "battle/actors/tasks/FacingTasks.h"
#include "battle/actors/tasks/LeapTasks.h"
#include "battle/actors/tasks/PursuitTasks.h"
#include "battle/actors/tasks/ShowTasks.h"
#include "battle/actors/tasks/SpecialTasks.h"
#include "battle/actors/tasks/WalkingTasks.h"
#include "engine/world/Types.h"

// Shared bases such as LeapTask, JumpTask and FadingTask have no entry of their own. Their fields
// reach the registered types through FIELDS_WITH_BASE. A new task class needs a line here in
// addition to its FIELDS.
void RegisterTasks(Types& types) {
    types.Add<AttackOnCollisionAction>();
    types.Add<BDTimerDecision>();
    types.Add<BTAddEnchantment>();
    types.Add<BTAgentCompleteDecision>();
    types.Add<BTAngleMoveToTargetAction>();
    types.Add<BTAngleMovingAction>();
    types.Add<BTAttackAction>();
    types.Add<BTAttackCompleteDecision>();
    types.Add<BTCanSeeTargetDecision>();
    types.Add<BTDieStatusInList>();
    types.Add<BTEquipAbilityAction>();
    // This type is a task in its own right as well as the base of BTAddEnchantment, so each of the
    // two has an entry.
    types.Add<BTExecuteAbilityAction>();
    types.Add<BTFollowTargetAction>();
    types.Add<BTHealthDecision>();
    types.Add<BTJumpRandomAction>();
    types.Add<BTJumpToTargetAction>();
    types.Add<BTMakeInvisibleAction>();
    types.Add<BTMoonWalkAction>();
    types.Add<BTNearPositionDecision>();
    types.Add<BTNearTargetDecision>();
    types.Add<BTNearTargetDecision2>();
    types.Add<BTRaiseEvent>();
    types.Add<BTRandomPositionAction>();
    types.Add<BTRemoveEnchantment>();
    types.Add<BTRotationAction>();
    types.Add<BTSetAllowAttackAction>();
    types.Add<BTSetRandomRotation>();
    types.Add<BTShowAttackLineAction>();
    types.Add<BTSoundEvent>();
    types.Add<BTSpawnEnemyAction>();
    types.Add<BTSubtractHealthFromDeadEnemies>();
    types.Add<BTSuicideAction>();
    types.Add<BTTargetExistDecision>();
    types.Add<BTTeleportationMoveAction>();
    types.Add<BTTimerAttackCooldown>();
    types.Add<BTTriggerAnimation>();
    types.Add<BTVisibilityAction>();
    types.Add<BTWalkToTargetAction>();
    types.Add<BTWalkToWall>();
    types.Add<BTWatchProgradeAction>();
    types.Add<BTWatchToTargetAction>();
    types.Add<ChangeAttackAnimationMul>();
    types.Add<CountAliveEnemiesLtThen>();
    types.Add<IncInt>();
    types.Add<IntModComparison>();
    types.Add<RotateTowardsPart>();
    types.Add<WalkWithFixedAngleToTarget>();
}
