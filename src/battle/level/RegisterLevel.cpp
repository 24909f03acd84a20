#include "battle/level/RegisterLevel.h"

#include "battle/level/hazards/Lazer.h"
#include "battle/level/hazards/Mine.h"
#include "battle/level/hazards/ObstacleCollisionDamage.h"
#include "battle/level/hazards/PostProcessingEffect.h"
#include "battle/level/hazards/Saw.h"
#include "battle/level/hazards/SpikeDynamic.h"
#include "battle/level/hazards/Trap.h"
#include "battle/level/layout/LevelObjectsSettings.h"
#include "battle/level/layout/SectionPlan.h"
#include "battle/level/layout/SectionTemplateScaler.h"
#include "battle/level/look/CutsPlants.h"
#include "battle/level/look/DeathDarkness.h"
#include "battle/level/look/ExitSign.h"
#include "battle/level/look/FadesBehindHero.h"
#include "battle/level/look/PaleAtHero.h"
#include "battle/level/look/SectionShade.h"
#include "battle/level/look/TranslucentBeforeHero.h"
#include "battle/level/look/VisibleBehindObstacles.h"
#include "battle/level/map/ArenaCamera.h"
#include "battle/level/map/BattleFastRender.h"
#include "battle/level/map/CollisionEvents.h"
#include "battle/level/map/GridOverlay.h"
#include "battle/level/map/MapItems.h"
#include "battle/level/map/ObstacleType.h"
#include "battle/level/map/SectionTemplate.h"
#include "battle/level/map/WorldStyle.h"
#include "battle/level/steered/AimedByHero.h"
#include "battle/level/steered/BlowsAwayFromHero.h"
#include "battle/level/steered/BouncesOffHero.h"
#include "battle/level/steered/CarriesHero.h"
#include "battle/level/steered/ChainedToHero.h"
#include "battle/level/steered/DancesBehindHero.h"
#include "battle/level/steered/Dominoes.h"
#include "battle/level/steered/FallsOver.h"
#include "battle/level/steered/FlipsUnderHero.h"
#include "battle/level/steered/GrowsAsItRolls.h"
#include "battle/level/steered/GrowsWithPrey.h"
#include "battle/level/steered/HuntsEnemies.h"
#include "battle/level/steered/MowsFarSide.h"
#include "battle/level/steered/NeededAnew.h"
#include "battle/level/steered/PointsAstray.h"
#include "battle/level/steered/PouncesOnToy.h"
#include "battle/level/steered/PushedByHero.h"
#include "battle/level/steered/RisesNearHero.h"
#include "battle/level/steered/RunsAtHero.h"
#include "battle/level/steered/RunsRoundTrack.h"
#include "battle/level/steered/ScattersEnemies.h"
#include "battle/level/steered/SetOffByEnemies.h"
#include "battle/level/steered/SetOffByHero.h"
#include "battle/level/steered/SetOffLooks.h"
#include "battle/level/steered/SnapsAtEnemies.h"
#include "battle/level/steered/SpinsThreadToHero.h"
#include "battle/level/steered/SpunByHero.h"
#include "battle/level/steered/StrikesBehindHero.h"
#include "battle/level/steered/SuppliedByHero.h"
#include "battle/level/steered/SwingsInTurn.h"
#include "battle/level/steered/TemptsEnemies.h"
#include "battle/level/steered/TossedByEnemies.h"
#include "battle/level/steered/TowsEnemies.h"
#include "battle/level/walls/DoorSectionWall.h"
#include "battle/level/walls/Drawbridge.h"
#include "battle/level/walls/SectionWall.h"
#include "battle/level/waves/BossLevel.h"
#include "battle/level/waves/LevelCompleteController.h"
#include "battle/level/waves/OpensWithWave.h"
#include "engine/world/Types.h"

void RegisterLevel(Types& types) {
    types.Add<AnimatedSectionWall>();
    types.Add<ArenaCamera>();
    types.Add<BattleFastRender>();
    types.Add<BossLevel>();
    types.Add<GridOverlay>();
    types.Add<CollisionEvents>();
    types.Add<AimedByHero>();
    types.Add<BlowsAwayFromHero>();
    types.Add<BouncesOffHero>();
    types.Add<CarriesHero>();
    types.Add<ChainedToHero>();
    types.Add<CustomSectionWall>();
    types.Add<CutPlant>();
    types.Add<CutsPlants>();
    types.Add<DancesBehindHero>();
    types.Add<Dominoes>();
    types.Add<FallsOver>();
    types.Add<FlapsWhenSetOff>();
    types.Add<RecoilsWhenSetOff>();
    types.Add<FlipsUnderHero>();
    types.Add<GrowsAsItRolls>();
    types.Add<GrowsWithPrey>();
    types.Add<HuntsEnemies>();
    types.Add<MowsFarSide>();
    types.Add<NeededAnew>();
    types.Add<PointsAstray>();
    types.Add<PouncesOnToy>();
    types.Add<PushedByHero>();
    types.Add<RisesNearHero>();
    types.Add<RunsAtHero>();
    types.Add<RunsRoundTrack>();
    types.Add<ScattersEnemies>();
    types.Add<SetOffByEnemies>();
    types.Add<SetOffByHero>();
    types.Add<ShownWhenSetOff>();
    types.Add<SnapsAtEnemies>();
    types.Add<SpinsThreadToHero>();
    types.Add<SpentWhenSetOff>();
    types.Add<SpunByHero>();
    types.Add<StrikesBehindHero>();
    types.Add<RollsInWhenSetOff>();
    types.Add<SuppliedByHero>();
    types.Add<SwingsInTurn>();
    types.Add<SwingsWhenSetOff>();
    types.Add<TemptsEnemies>();
    types.Add<TossedByEnemies>();
    types.Add<TowsEnemies>();
    types.Add<UnzipsWhenSetOff>();
    types.Add<DefaultSectionTemplateScaler>();
    types.Add<DoorSectionWall>();
    types.Add<Drawbridge>();
    types.Add<IvySectionWall>();
    types.Add<KolSectionWall>();
    types.Add<Lazer>();
    types.Add<LevelCompleteController>();
    types.Add<LevelObjectsSettings>();
    types.Add<MapInfo>();
    types.Add<MapItemBox>();
    types.Add<MapItemEnemy>();
    types.Add<WavesComeAcross>();
    types.Add<MapItemPlayer>();
    types.Add<MapItemSection>();
    types.Add<MapItemTile>();
    types.Add<MapItemWater>();
    types.Add<MapPart>();
    types.Add<Mine>();
    types.Add<ObstacleCollisionDamage>();
    types.Add<ObstacleType>();
    types.Add<OpensWithWave>();
    types.Add<PaleAtHero>();
    types.Add<PostProcessingEffect>();
    types.Add<Saw>();
    types.Add<SawFloor>();
    types.Add<Shuttle>();
    types.Add<SectionPlan>();
    types.Add<ExitSign>();
    types.Add<DeathDarkness>();
    types.Add<SectionShade>();
    types.Add<FadesBehindHero>();
    types.Add<TranslucentBeforeHero>();
    types.Add<SolidBeforeHero>();
    types.Add<VisibleBehindObstacles>();
    types.Add<SectionTemplate>();
    types.Add<SectionTemplateVariant>();
    types.Add<SectionWall>();
    types.Add<SimpleOneColliderSectionWallWithChildren>();
    types.Add<SpikeDynamic>();
    types.Add<TavernSectionTemplateScaler>();
    types.Add<Trap>();
    types.Add<WaterSheet>();
    types.Add<WaterView>();
    types.Add<WorldObjects>();
    types.Add<WorldStyle>();
    types.Add<WorldStyleGlobalSideBuilder>();
}
