#include "abilities/RegisterAbilities.h"

#include "abilities/AbilityNextGen.h"
#include "abilities/effects/RadiusSupportedFX.h"
#include "abilities/effects/ShipFX.h"
#include "abilities/owners/EnemyAbilityEnemy.h"
#include "abilities/owners/PlayerAbilityEnemy.h"
#include "engine/world/Types.h"

void RegisterAbilities(Types& types) {
    types.Add<AbilityNextGen>();
    types.Add<EnemyAbilityEnemy>();
    types.Add<PlayerAbilityEnemy>();
    types.Add<RadiusParticleSystemFX>();
    types.Add<RoundAuraFX>();
    types.Add<ShipFX>();
}
