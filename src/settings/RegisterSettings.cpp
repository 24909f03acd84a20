#include "settings/RegisterSettings.h"

#include "engine/world/Types.h"
#include "settings/bundles/PlayModeSettings.h"
#include "settings/bundles/WithoutBundlesData.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/ExternalServices.h"
#include "settings/catalogue/GameObjects.h"
#include "settings/catalogue/Gear.h"
#include "settings/catalogue/LootBoxView.h"
#include "settings/catalogue/MinigamesSettings.h"
#include "settings/catalogue/ResourcesProvider.h"
#include "settings/catalogue/WorldItemView.h"
#include "settings/schema/GameSettings.h"

void RegisterSettings(Types& types) {
    types.Add<ConstantGameSettings>();
    types.Add<MinigamesSettings>();
    types.Add<ExternalServices>();
    types.Add<GameObjects>();
    types.Add<GameSettings>();
    types.Add<Gear>();
    types.Add<LootBoxView>();
    types.Add<ResourcesProvider>();
    types.Add<PlayModeSettings>();
    types.Add<WithoutBundlesData>();
    types.Add<WorldItemView>();
}
