/*
 * Adds the component classes of the battle level to the given Types, one call for each class. The
 * class is passed as a template argument, not as a name or an object, so the header that defines
 * it has to be included above. A class that is to be known to Types through this function needs
 * both its include and its line in the list.
 */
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
#include "battle/level/map/Marks.h"
#include "battle/level/map/ObstacleType.h"
#include "battle/level/map/SectionTemplate.h"
#include "battle/level/map/WorldStyle.h"
#include "battle/level/walls/DoorSectionWall.h"
#include "battle/level/walls/Drawbridge.h"
#include "battle/level/walls/SectionWall.h"
#include "battle/level/waves/BossLevel.h"
#include "battle/level/waves/LevelCompleteController.h"
#include "engine/world/Types.h"

void RegisterLevel(Types& types) {
    // Not every class has a header of its own name. Some share the header of a related class, so
    // an include can serve several lines of this list.
    types.Add<AnimatedSectionWall>();
    types.Add<ArenaCamera>();
    types.Add<BattleFastRender>();
    types.Add<BattleTutorialController>();
    types.Add<BossLevel>();
    types.Add<GridOverlay>();
    types.Add<CollisionEvents>();
    types.Add<CustomSectionWall>();
    types.Add<DefaultSectionTemplateScaler>();
    types.Add<DoorSectionWall>();
    types.Add<Drawbridge>();
    types.Add<Floor>();
    types.Add<IvySectionWall>();
    types.Add<KolSectionWall>();
    // Lazer, Mine, Saw and SpikeDynamic are listed one by one. Their common base
    // InteractiveObstacle has pure virtual methods, so no object of it can be created.
    types.Add<Lazer>();
    types.Add<LevelCompleteController>();
    types.Add<LevelObjectsSettings>();
    types.Add<LockCameraX>();
    types.Add<MapInfo>();
    types.Add<MapItemBox>();
    types.Add<MapItemEnemy>();
    types.Add<MapItemPlayer>();
    types.Add<MapItemSection>();
    types.Add<MapItemStatic>();
    types.Add<MapItemTile>();
    types.Add<MapItemWater>();
    types.Add<MapPart>();
    types.Add<Mine>();
    // Its helper ObstacleDamageTimes is defined inside ObstacleCollisionDamage.cpp and can't be
    // named here. GlobalDamageTimes() adds that component in code when it is first needed.
    types.Add<ObstacleCollisionDamage>();
    types.Add<ObstacleType>();
    types.Add<PaleAtHero>();
    types.Add<PostProcessingEffect>();
    types.Add<Saw>();
    // Comes with Saw.h, so that include serves both the saw and the cells of its rail.
    types.Add<SawFloor>();
    types.Add<SectionPlan>();
    types.Add<ExitSign>();
    types.Add<DeathDarkness>();
    types.Add<SectionShade>();
    types.Add<FadesBehindHero>();
    types.Add<TranslucentBeforeHero>();
    types.Add<SolidBeforeHero>();
    types.Add<VisibleBehindObstacles>();
    types.Add<SectionChangeZone>();
    types.Add<SectionTemplate>();
    types.Add<SectionTemplateVariant>();
    types.Add<SectionWall>();
    types.Add<SectionWallCollider>();
    // This wall looks for SectionWall components among its children and moves those, so the two
    // classes work as a pair.
    types.Add<SimpleOneColliderSectionWallWithChildren>();
    types.Add<SpikeDynamic>();
    types.Add<SuperBossSection>();
    types.Add<TavernSectionTemplateScaler>();
    types.Add<Trap>();
    types.Add<Wall>();
    types.Add<WaterSheet>();
    types.Add<WaterView>();
    types.Add<WorldObjects>();
    types.Add<WorldStyle>();
    types.Add<WorldStyleGlobalSideBuilder>();
}
