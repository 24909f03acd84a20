#include "abilities/RegisterAbilities.h"

#include "abilities/AbilityNextGen.h"
#include "abilities/addons/BodyAddOns.h"
#include "abilities/addons/HeroAddOns.h"
#include "abilities/effects/BeamSupportFX.h"
#include "abilities/effects/CircleOnTerrainController.h"
#include "abilities/effects/FilledCircle.h"
#include "abilities/effects/LookOfFriends.h"
#include "abilities/effects/ParticleTools.h"
#include "abilities/effects/RadiusSupportedFX.h"
#include "abilities/effects/ShipFX.h"
#include "abilities/effects/ShotTrail.h"
#include "abilities/effects/SourceTargetSupportedFX.h"
#include "abilities/effects/WarnedGround.h"
#include "abilities/owners/EnemyAbilityEnemy.h"
#include "abilities/owners/PlayerAbilityEnemy.h"
#include "engine/world/Types.h"

void RegisterAbilities(Types& types) {
    types.Add<AbilityNextGen>();
    types.Add<EnemyAbilityEnemy>();
    types.Add<PlayerAbilityEnemy>();
    types.Add<LookOfFriends>();
    types.Add<RadiusParticleSystemFX>();
    types.Add<RoundAuraFX>();
    types.Add<ShipFX>();
    types.Add<ShotTrail>();
    types.Add<NoopRadiusSupportFX>();
    types.Add<WarnedGround>();
    types.Add<BeamSupportFX>();
    types.Add<SourceTargetMoveParabolaFX>();
    types.Add<AOEParticleSystemScale>();
    types.Add<ShapeRadiusByLifeTime>();
    types.Add<ParticleSystemOnCollision>();
    types.Add<PlayParticlesAfterEvent>();
    types.Add<BeatsWings>();
    types.Add<ShakeOnCollision>();
    types.Add<AngryBlastControl>();
    types.Add<BladeSwirlControl>();
    types.Add<HideModelOnStart>();
    types.Add<IgnoreCollisionWithPlayer>();
    types.Add<PlayAnimatorTrigger>();
    types.Add<SetAnimatorBool>();
    types.Add<CircleOnTerrainController>();
    types.Add<FilledCircle>();
}
