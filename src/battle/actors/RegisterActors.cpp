#include "battle/actors/RegisterActors.h"

#include "battle/actors/EnemyBoss.h"
#include "battle/actors/ImpactReceiver.h"
#include "battle/actors/PlayerAnimation.h"
#include "battle/actors/PlayerAttack.h"
#include "battle/actors/PlayerDieController.h"
#include "battle/actors/PlayerInput.h"
#include "battle/actors/PlayerMovement.h"
#include "battle/actors/UnstuckPlayer.h"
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
