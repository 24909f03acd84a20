#include "battle/level/RegisterLevel.h"

#include "battle/level/ArenaCamera.h"
#include "battle/level/BattleFastRender.h"
#include "battle/level/BossLevel.h"
#include "battle/level/LevelCompleteController.h"
#include "battle/level/MapItems.h"
#include "battle/level/SectionTemplate.h"
#include "battle/level/SectionWall.h"
#include "engine/world/Types.h"

void RegisterBattleLevel(Types& types) {
    types.Add<ArenaCamera>();
    types.Add<BattleFastRender>();
    types.Add<BossLevel>();
    types.Add<LevelCompleteController>();
    types.Add<MapInfo>();
    types.Add<MapItemBox>();
    types.Add<MapItemEnemy>();
    types.Add<MapItemPlayer>();
    types.Add<MapItemSection>();
    types.Add<SectionTemplate>();
    types.Add<SectionWall>();
    types.Add<SimpleOneColliderSectionWallWithChildren>();
    types.Add<WorldStyle>();
}
