/*
 * Adds the hero's components to the given registry, one call per type and in alphabetical order. A
 * header may contribute several types, so the list is longer than the hero's includes.
 */
#include "battle/actors/hero/RegisterHero.h"

#include "battle/actors/hero/HeroWound.h"
#include "battle/actors/hero/MuzzleFlash.h"
#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/PlayerAnimation.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/actors/hero/PlayerDieController.h"
#include "battle/actors/hero/PlayerInput.h"
#include "battle/actors/hero/PlayerMovement.h"
#include "battle/actors/hero/PlayerMovementIndicator.h"
#include "battle/actors/hero/PlayerSpawnFX.h"
#include "battle/actors/hero/UnstuckPlayer.h"
#include "engine/world/Types.h"

void RegisterHero(Types& types) {
    types.Add<HeroWound>();
    types.Add<MuzzleFlash>();
    types.Add<Player>();
    types.Add<PlayerAnimation>();
    types.Add<PlayerAttack>();
    types.Add<PlayerDieController>();
    types.Add<PlayerInput>();
    types.Add<PlayerMovement>();
    types.Add<PlayerMovementIndicator>();
    // Declared in PlayerDieController.h, beside its counterpart for death.
    types.Add<PlayerResurrectController>();
    types.Add<PlayerSpawnFX>();
    // This type and WorldOrientationKeeper are declared in PlayerMovementIndicator.h.
    types.Add<Teleport>();
    types.Add<UnstuckPlayer>();
    types.Add<WorldOrientationKeeper>();
}
