/*
 * Adds the hero's classes and two shared by fighters to the given Types, after `RegisterEnemies`
 * has added those of the enemies. EnemyBoss is registered here, so it must not be looked for in
 * the enemies' lists.
 */
#include "battle/actors/RegisterActors.h"

#include "battle/actors/combat/ImpactReceiver.h"
#include "battle/actors/enemies/EnemyBoss.h"
#include "battle/actors/hero/PlayerAnimation.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/actors/hero/PlayerDieController.h"
#include "battle/actors/hero/PlayerInput.h"
#include "battle/actors/hero/PlayerMovement.h"
#include "battle/actors/hero/UnstuckPlayer.h"
#include "engine/world/Types.h"

void RegisterBattleActors(Types& types) {
    RegisterEnemies(types);
    types.Add<EnemyBoss>();
    types.Add<ImpactReceiver>();
    types.Add<Player>();
    types.Add<PlayerAnimation>();
    types.Add<PlayerAttack>();
    types.Add<PlayerDieController>();
    types.Add<PlayerInput>();
    types.Add<PlayerMovement>();
    types.Add<UnstuckPlayer>();
}
