/*
 * Adds the enemies' components to the given Types, and then the decisions and actions for their
 * behaviour trees. `AddAll` takes the classes as template arguments, so a new class needs its
 * header above and its name in one of the lists. `RegisterBattleActors` calls this function before
 * it adds its own classes.
 */
#include "battle/actors/RegisterActors.h"
#include "battle/actors/combat/HitEffect.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAnimationController.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "battle/actors/enemies/EnemyBoss.h"
#include "battle/actors/enemies/EnemyDesignerData.h"
#include "battle/actors/enemies/EnemyDieFx.h"
#include "battle/actors/enemies/EnemyMovementController.h"
#include "battle/actors/enemies/EnemySelectedIndicator.h"
#include "battle/actors/tasks/AttackTasks.h"
#include "battle/actors/tasks/BTShowAttackLineAction.h"
#include "battle/actors/tasks/Decisions.h"
#include "battle/actors/tasks/FacingTasks.h"
#include "battle/actors/tasks/PursuitTasks.h"
#include "battle/actors/tasks/SpecialTasks.h"
#include "battle/actors/tasks/WalkingTasks.h"
#include "engine/world/Types.h"

// The fold over the comma makes one call of `Add` for each class, from left to right:
// `AddAll<Enemy, HitEffect>(types)` becomes `types.Add<Enemy>(), types.Add<HitEffect>()`.
template <class... Classes>
static void AddAll(Types& types) {
    (types.Add<Classes>(), ...);
}

void RegisterEnemies(Types& types) {
    AddAll<Enemy, EnemyAnimationController, EnemyAttack, EnemyDesignerData, EnemyDieFx, EnemyEpic,
           EnemyMovementController, EnemySelectedIndicator, HitEffect>(types);
    // What their behaviour trees name
    AddAll<BDTimerDecision, BTAgentCompleteDecision, BTAttackCompleteDecision, BTCanSeeTargetDecision,
           BTDieStatusInList, BTHealthDecision, BTNearPositionDecision, BTNearTargetDecision, BTTargetExistDecision,
           BTTimerAttackCooldown, CountAliveEnemiesLtThen>(types);
    // The split into several calls only groups the names: walking here, then turning, then attacks
    // and special actions. One long list would register the same classes.
    AddAll<BTAngleMoveToTargetAction, BTAngleMovingAction, BTFollowTargetAction, BTMoonWalkAction,
           BTRandomPositionAction, BTWalkToTargetAction, BTWalkToWall, FollowOrAwayAction, RunAwayAction,
           WalkWithFixedAngleToTarget>(types);
    AddAll<BTRotationAction, BTSetRandomRotation, BTWatchProgradeAction, BTWatchToTargetAction, RotateTowardsPart>(
        types);
    AddAll<AttackOnCollisionAction, BTAttackAction, BTExecuteAbilityAction, BTRemoveEnchantment, BTShowAttackLineAction,
           BTSpawnEnemyAction, BTSubtractHealthFromDeadEnemies, BTSuicideAction, ChangeAttackAnimationMul>(types);
}
