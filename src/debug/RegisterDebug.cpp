/*
 * Adds the components of the debug tools to the registry that the caller passes in. It does so
 * without asking whether this is a debug build or a tester's game: a component that isn't meant
 * for other players must see to that itself, as `DebugBattleActions` does by destroying its owner
 * when it is created.
 */
#include "debug/RegisterDebug.h"

#include "debug/ApplyAbilityByPress.h"
#include "debug/DebugLoadingSettings.h"
#include "debug/TestAdsStats.h"
#include "debug/battle/DebugBattleActions.h"
#include "debug/battle/DebugBattleCommands.h"
#include "debug/battle/DebugRemoteControl.h"
#include "debug/battle/DevelopTools.h"
#include "debug/pages/CharacterPresetController.h"
#include "debug/pages/DebugCommands.h"
#include "debug/pages/DebugConditions.h"
#include "debug/pages/DebugLogView.h"
#include "debug/pages/DebugPoolStatus.h"
#include "debug/pages/DebugSettingsPage.h"
#include "debug/pages/DebugStats.h"
#include "debug/pages/DebugTestEnemy.h"
#include "debug/pages/LevelSwitchController.h"
#include "debug/panel/BattleDebugController.h"
#include "debug/pickers/ManualSelectors.h"
#include "engine/world/Types.h"

// A new debug component needs its own line here and the header that declares it above. Some
// headers bring several components, so there are fewer includes than lines.
void RegisterDebug(Types& types) {
    types.Add<ApplyAbilityByPress>();
    types.Add<RemoveOnProduction>();
    types.Add<DebugLoadingSettings>();
    types.Add<BattleDebugController>();
    types.Add<DebugTabs>();
    types.Add<DebugCommands>();
    types.Add<DebugBattleCommands>();
    types.Add<CharacterPresetController>();
    types.Add<DebugSettingsPage>();
    types.Add<LevelSwitchController>();
    types.Add<DebugTestEnemy>();
    types.Add<DebugTestEnemyItem>();
    types.Add<DebugConditions>();
    types.Add<DebugStats>();
    types.Add<DebugPoolStatus>();
    types.Add<PoolSizeDebugInfo>();
    types.Add<DebugLogView>();
    types.Add<DebugText>();
    types.Add<DebugBattleActions>();
    types.Add<DevelopAttackEnemy>();
    types.Add<DevelopDropAbility>();
    types.Add<DebugRemoteControl>();
    types.Add<ManualSceneVariantSelector>();
    types.Add<ManualSectionSelector>();
    types.Add<TestAdsStats>();
}
