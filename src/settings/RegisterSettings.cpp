#include "settings/RegisterSettings.h"

#include "engine/world/Types.h"
#include "settings/bundles/WithoutBundlesData.h"
#include "settings/catalogue/ExternalServices.h"
#include "settings/catalogue/GameObjects.h"
#include "settings/schema/GameSettings.h"

void RegisterSettings(Types& types) {
    types.Add<ExternalServices>();
    types.Add<GameObjects>();
    types.Add<GameSettings>();
    types.Add<LootBoxView>();
    types.Add<WithoutBundlesData>();
}
