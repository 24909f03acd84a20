#include "battle/level/RegisterLevel.h"

#include "battle/level/map/ArenaCamera.h"
#include "battle/level/map/BattleFastRender.h"
#include "battle/level/map/GridOverlay.h"
#include "battle/level/map/MapItems.h"
#include "battle/level/map/ObstacleType.h"
#include "battle/level/map/SectionTemplate.h"
#include "battle/level/map/WorldStyle.h"
#include "battle/level/walls/SectionWall.h"
#include "battle/level/waves/BossLevel.h"
#include "battle/level/waves/LevelCompleteController.h"
#include "engine/world/Types.h"

void RegisterLevel(Types& types) {
    types.Add<ArenaCamera>();
    types.Add<BattleFastRender>();
    types.Add<BossLevel>();
    types.Add<GridOverlay>();
    types.Add<LevelCompleteController>();
    types.Add<MapInfo>();
    types.Add<MapItemBox>();
    types.Add<ObstacleType>();
    types.Add<MapItemEnemy>();
    types.Add<MapItemPlayer>();
    types.Add<MapItemSection>();
    types.Add<SectionTemplate>();
    types.Add<SectionWall>();
    types.Add<SimpleOneColliderSectionWallWithChildren>();
    types.Add<WorldStyle>();
}
