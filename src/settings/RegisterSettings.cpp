#include "settings/RegisterSettings.h"

#include "battle/level/WithoutBundlesData.h"
#include "engine/world/Types.h"
#include "settings/ExternalServices.h"
#include "settings/GameObjects.h"
#include "settings/GameSettings.h"

void RegisterSettings(Types& types) {
    types.Add<ExternalServices>();
    types.Add<GameObjects>();
    types.Add<GameSettings>();
    types.Add<LootBoxView>();
    types.Add<WithoutBundlesData>();
}
