#include "core/Runtime.h"

#include <algorithm>
#include <optional>

#include "abilities/AbilityContextController.h"
#include "abilities/VantorEnvironment.h"
#include "abilities/bullets/BulletWorld.h"
#include "abilities/effects/CircleOnTerrainController.h"
#include "battle/actors/drops/AbilityDropBlackList.h"
#include "battle/actors/drops/DropController.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "battle/level/waves/LevelCompleteController.h"
#include "core/events/EventService.h"
#include "core/loading/InitializationService.h"
#include "core/pools/SOContext.h"
#include "engine/Engine.h"
#include "engine/EngineLocal.h"
#include "engine/base/Error.h"
#include "engine/base/Letters.h"
#include "engine/world/Scenes.h"
#include "online/analytics/PerformanceAnalytics.h"
#include "online/profile/LeaderboardData.h"
#include "online/profile/ProfileData.h"
#include "online/sync/PlayerStateProvider.h"
#include "settings/bundles/PlayModeSettings.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "settings/schema/GameSettings.h"
#include "sound/SoundsManager.h"
#include "state/currencies/UnconventionalResourcesSettings.h"
#include "state/gear/EquipData.h"
#include "state/heroes/PlayerSettings.h"
#include "state/records/PlayerState.h"
#include "state/saving/PlayerStateFile.h"
#include "ui/hud/abilities/ActiveAbilityExecutor.h"

struct Runtime::Services {
    std::shared_ptr<::ConstantGameSettings> ConstantGameSettings;
    std::shared_ptr<::GameSettings> GameSettings;
    std::shared_ptr<::PlayerState> PlayerState;
    VantorEnvironment AbilityEnvironment;
    ::EventService EventService;
    std::unique_ptr<::SoundsManager> SoundsManager;
    std::unique_ptr<::EquipData> EquipData;
    std::unique_ptr<::PlayerSettings> PlayerSettings;
    std::unique_ptr<::PlayerStateProvider> PlayerStateProvider;
    std::unique_ptr<::LevelSettingsProvider> LevelSettingsProvider;
    std::unique_ptr<UnconventionalResourcesSettings> UnconventionalResources;
    ::ProfileData ProfileData;
    ::LeaderboardData LeaderboardData;
    Ref<::PerformanceAnalytics> PerformanceAnalytics = Engine::Scenes().FindFirst<::PerformanceAnalytics>();
    Ref<SOContext> Context;
    Ref<Object> loadingUI;

    BattleMapInput nextBattle;
    std::optional<Runtime::DynamicOnBattle> DynamicOnBattle;
    std::string CurrentBattleSceneName;
    Disposables disposables;

    ~Services() {
        if (loadingUI) loadingUI->Destroy();
        if (Context) Context->Dispose();
    }
    bool IsBattleScene(const Scene&);
    void FollowScenes();
};

std::shared_ptr<Runtime::Services> Runtime::services;

Runtime::Services& Runtime::Current() {
    if (!services) throw Error("Runtime service not created");
    return *services;
}

ConstantGameSettings& Runtime::ConstantGameSettings() {
    return *Current().ConstantGameSettings;
}
IAbilityEnvironment& Runtime::AbilityEnvironment() {
    return Current().AbilityEnvironment;
}
EventService& Runtime::EventService() {
    return Current().EventService;
}
SoundsManager& Runtime::SoundsManager() {
    return *Current().SoundsManager;
}
PlayerState& Runtime::PlayerState() {
    return *Current().PlayerState;
}
GameSettings& Runtime::GameSettings() {
    return *Current().GameSettings;
}
ResourceSettings& Runtime::ResourceSettings() {
    return *Current().ConstantGameSettings->resourceSettings;
}
EquipData& Runtime::EquipData() {
    return *Current().EquipData;
}
PlayerSettings& Runtime::PlayerSettings() {
    return *Current().PlayerSettings;
}
PlayerStateProvider& Runtime::PlayerStateProvider() {
    return *Current().PlayerStateProvider;
}
ProfileData& Runtime::ProfileData() {
    return Current().ProfileData;
}
LeaderboardData& Runtime::LeaderboardData() {
    return Current().LeaderboardData;
}
LevelSettingsProvider& Runtime::LevelSettingsProvider() {
    return *Current().LevelSettingsProvider;
}
UnconventionalResourcesSettings& Runtime::UnconventionalResources() {
    return *Current().UnconventionalResources;
}
SOContext& Runtime::Context() {
    return *Current().Context;
}

PerformanceAnalytics* Runtime::PerformanceAnalytics() {
    return Current().PerformanceAnalytics.Get();
}

void Runtime::CreateServices(std::shared_ptr<::ConstantGameSettings> constantGameSettings,
                             std::shared_ptr<::GameSettings> gameSettings, std::shared_ptr<::PlayerState> playerState) {
    if (services) return;
    if (!constantGameSettings) throw Error("Can not init runtime without ConstantGameSettings");
    if (!gameSettings) throw Error("Can not init runtime without GameSettings");
    if (!playerState) throw Error("Can not init runtime without PlayerState");
    services = std::make_shared<Services>();
    struct EndsWithEngine {  // destroys the services with the engine
        ~EndsWithEngine() { Dispose(); }
    };
    EngineLocal<EndsWithEngine>();
    services->ConstantGameSettings = std::move(constantGameSettings);
    services->GameSettings = std::move(gameSettings);
    services->PlayerState = std::move(playerState);
    services->SoundsManager =
        std::make_unique<::SoundsManager>(ConstantGameSettings().soundConfig, EventService(), PlayerState());
    services->FollowScenes();
    services->Context = &SOContext::Make();
    services->Context->InitPoolPresets(ConstantGameSettings().prewarmObjectPools);
    services->Context->InitPoolPresets(PlayModeSettingsProvider::Load().SharedPoolPresets());
    services->LevelSettingsProvider = std::make_unique<::LevelSettingsProvider>(services->GameSettings);
    services->LevelSettingsProvider->SetDefaultOrHard();
    services->UnconventionalResources =
        std::make_unique<UnconventionalResourcesSettings>(GameSettings(), *ConstantGameSettings().gameObjects);
    services->EquipData = std::make_unique<::EquipData>();
    services->PlayerSettings = std::make_unique<::PlayerSettings>();
    services->PlayerStateProvider = std::make_unique<::PlayerStateProvider>(PlayerState(), GameSettings());
    if (auto& loadingUI = ConstantGameSettings().loadingUI) {
        services->loadingUI = &loadingUI->Copy();
        Engine::Scenes().Keep(*services->loadingUI);
    }
}

void Runtime::SetPlayerState(std::shared_ptr<::PlayerState> state) {
    PlayerStateProvider().Replace(*state);
}

std::shared_ptr<PlayerState> Runtime::LoadPlayerData() {
    auto state = std::make_shared<::PlayerState>(LoadPlayerState());
    state->Migration(nullptr, nullptr);
    return state;
}

void Runtime::Dispose() {
    services.reset();
}

InitializationSharedData Runtime::Foundation() {
    auto& s = Current();
    return {s.ConstantGameSettings, s.GameSettings, s.PlayerState, {}};
}

bool Runtime::InBattleNow() {
    return Current().DynamicOnBattle.has_value();
}
Runtime::DynamicOnBattle& Runtime::OnBattle() {
    if (!InBattleNow()) throw Error("Call none battle scene services");
    return *Current().DynamicOnBattle;
}
void Runtime::SetBattleMapInput(BattleMapInput input) {
    Current().nextBattle = std::move(input);
}

void Runtime::Services::FollowScenes() {
    disposables += Engine::Scenes().loaded.Subscribe([this](Scene& scene) {
        if (!IsBattleScene(scene)) return;
        auto* level = Engine::Scenes().FindFirst<::LevelController>();
        // If a developer has opened the battle's scene directly, no battle was chosen. Then it gets the normal
        // pipeline and view.
        if (level && !nextBattle.MapPipeline) nextBattle = LevelSettings::BattleInput({});
        auto& abilities = Object::Make("Abilities");
        DynamicOnBattle = {std::exchange(nextBattle, {}),
                           &abilities.Add<AbilityContextController>(),
                           &abilities.Add<BulletWorld>(),
                           Engine::Scenes().FindFirst<::CircleOnTerrainController>(),
                           level,
                           Engine::Scenes().FindFirst<::LevelCompleteController>(),
                           Engine::Scenes().FindFirst<::DropController>(),
                           Engine::Scenes().FindFirst<::AbilityDropBlackList>(),
                           Engine::Scenes().FindFirst<::ActiveAbilityExecutor>(),
                           GameSettings->GameObjectsFactory()};
    });
    disposables += Engine::Scenes().unloaded.Subscribe([this](Scene& scene) {
        if (!DynamicOnBattle || !IsBattleScene(scene)) return;
        DynamicOnBattle->MapPipeline.reset();  // goes first, so that its destructor may use the battle's other services
        DynamicOnBattle.reset();
    });
}

/// Recognises a battle scene by the names of its root objects, and remembers the scene's name: when the scene has been
/// unloaded, the root objects are gone.
bool Runtime::Services::IsBattleScene(const Scene& scene) {
    bool isOne = std::ranges::any_of(
        scene.Roots(), [](auto* root) { return LowerCase(root->name).find("battle") != std::string::npos; });
    if (isOne) CurrentBattleSceneName = scene.Name();
    return isOne || scene.Name() == CurrentBattleSceneName;
}
