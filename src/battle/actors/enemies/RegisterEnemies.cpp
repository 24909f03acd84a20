/*
 * Adds the components of enemies, from their attack and movement to their bars, footsteps and
 * looks, to the Types it is given. It keeps no state of its own: the caller owns the registry.
 */
#include "battle/actors/enemies/RegisterEnemies.h"

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAnimationController.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "battle/actors/enemies/EnemyBoss.h"
#include "battle/actors/enemies/EnemyDeathActions.h"
#include "battle/actors/enemies/EnemyDesignerData.h"
#include "battle/actors/enemies/EnemyDieFx.h"
#include "battle/actors/enemies/EnemyMovementController.h"
#include "battle/actors/enemies/EnemySelectedIndicator.h"
#include "battle/actors/enemies/EnemyUI.h"
#include "battle/actors/enemies/FootSteps.h"
#include "battle/actors/enemies/HardLook.h"
#include "battle/actors/superboss/SiegeTower.h"
#include "engine/world/Types.h"

void RegisterEnemies(Types& types) {
    // Add takes one class at a time, so classes that share a header are still listed singly:
    // EnemyUI.h gives two of these lines and FootSteps.h three.
    types.Add<DebugEnemyName>();
    types.Add<Enemy>();
    types.Add<EnemyAnimationController>();
    types.Add<EnemyAttack>();
    types.Add<EnemyBoss>();
    types.Add<EnemyDesignerData>();
    types.Add<EnemyDieFx>();
    types.Add<EnemyDieSpawn>();
    types.Add<EnemyEpic>();
    types.Add<EnemyExecuteAbilityBeforeDie>();
    types.Add<EnemyMovementController>();
    types.Add<EnemySelectedIndicator>();
    types.Add<EnemyUI>();
    types.Add<MapItemSuperBoss>();
    types.Add<SiegeTower>();
    types.Add<SuperBossAI>();
    types.Add<FootStepsGenerator>();
    types.Add<FootStepsRenderer>();
    types.Add<FootStepsSound>();
    types.Add<HardLook>();
}
