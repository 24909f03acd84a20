#pragma once

#include <memory>

#include "core/pools/PoolPreset.h"
#include "settings/catalogue/AuraCombinationSettings.h"
#include "settings/catalogue/LevelUnlockAbilitiesSettings.h"
#include "settings/catalogue/MatterFX.h"
#include "settings/catalogue/MinigamesSettings.h"
#include "settings/catalogue/Palette.h"
#include "settings/catalogue/ResourcesProvider.h"
#include "settings/catalogue/RuntimeAbilities.h"
#include "sound/config/SoundConfig.h"
#include "state/currencies/ResourceSettings.h"

class ExternalServices;
class GameObjects;

/// Settings that are packaged with the game and don't change while it runs.
class ConstantGameSettings : public Asset {
public:
    bool isDebug = false;
    Palette palette;
    std::shared_ptr<SoundConfig> soundConfig;
    std::string timeServer;  ///< the address of the time server, as "host:port"
    std::shared_ptr<GameObjects> gameObjects;
    std::shared_ptr<ExternalServices> es;
    std::shared_ptr<ResourceSettings> resourceSettings;
    std::shared_ptr<ResourcesProvider> resourcesProvider;
    std::vector<std::shared_ptr<PoolPreset>> prewarmObjectPools;
    std::shared_ptr<Template> loadingUI;
    std::vector<MatterFX> matterFXs;
    RuntimeAbilities runtimeAbilities;
    std::shared_ptr<Template> prefBattleTutorialController;  ///< the template that shows the hints of the first battle
    /// Templates that are loaded only if `isDebug` is true.
    std::shared_ptr<Template> debugUI, prefManualSceneVariantSelector, prefManualSectionSelector;
    AuraCombinationSettings auraCombinationSettings;
    std::vector<LevelUnlockAbilitiesSettings> levelUnlockAbilitiesSettings;
    std::shared_ptr<MinigamesSettings> minigamesSettings;

    FIELDS(ConstantGameSettings, soundConfig, palette, timeServer, resourceSettings, resourcesProvider,
           prewarmObjectPools, loadingUI, matterFXs, prefBattleTutorialController, debugUI,
           prefManualSceneVariantSelector, prefManualSectionSelector, runtimeAbilities, auraCombinationSettings,
           levelUnlockAbilitiesSettings, minigamesSettings)
};
