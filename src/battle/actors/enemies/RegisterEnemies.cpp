#include "battle/actors/enemies/RegisterEnemies.h"

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAnimationController.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "battle/actors/enemies/EnemyBoss.h"
#include "battle/actors/enemies/EnemyDesignerData.h"
#include "battle/actors/enemies/EnemyDieFx.h"
#include "battle/actors/enemies/EnemyMovementController.h"
#include "battle/actors/enemies/EnemySelectedIndicator.h"
#include "engine/world/Types.h"

void RegisterEnemies(Types& types) {
    types.Add<Enemy>();
    types.Add<EnemyAnimationController>();
    types.Add<EnemyAttack>();
    types.Add<EnemyBoss>();
    types.Add<EnemyDesignerData>();
    types.Add<EnemyDieFx>();
    types.Add<EnemyEpic>();
    types.Add<EnemyMovementController>();
    types.Add<EnemySelectedIndicator>();
}
