#pragma once

#include <memory>

#include "engine/world/Ref.h"

class AbilityContextController;
class AbilityDropBlackList;
class ActiveAbilityExecutor;
class BulletWorld;
class CircleOnTerrainController;
class ConstantGameSettings;
class DropController;
class EquipData;
class EventService;
class GameObjectsFactory;
class GameSettings;
class IAbilityEnvironment;
class ILevelCompleteView;
class IMapPipeline;
class IMapSource;
struct InitializationSharedData;
class LeaderboardData;
class LevelCompleteController;
class LevelController;
class LevelSettingsProvider;
class PerformanceAnalytics;
class PlayerSettings;
struct PlayerState;
class PlayerStateProvider;
class ProfileData;
class ResourceSettings;
class SOContext;
class SoundsManager;
class UnconventionalResourcesSettings;

/// The parts from which a battle scene is built, and the view that shows the result of the battle.
struct BattleMapInput {
    std::shared_ptr<IMapSource> MapSource;
    std::shared_ptr<IMapPipeline> MapPipeline;
    std::shared_ptr<ILevelCompleteView> LevelCompleteView;
};

/// Gives all code access to the services that live as long as the game, for example `Runtime::PlayerState()`. They are
/// created at start-up; using one earlier throws "Runtime service not created".
class Runtime {
public:
    static ::ConstantGameSettings& ConstantGameSettings();
    static IAbilityEnvironment& AbilityEnvironment();
    static ::EventService& EventService();
    static ::PlayerState& PlayerState();
    static ::GameSettings& GameSettings();
    static ::ResourceSettings& ResourceSettings();
    static ::EquipData& EquipData();
    static ::PlayerSettings& PlayerSettings();
    static ::PlayerStateProvider& PlayerStateProvider();
    static ::ProfileData& ProfileData();
    static ::LevelSettingsProvider& LevelSettingsProvider();
    static UnconventionalResourcesSettings& UnconventionalResources();
    static SOContext& Context();
    static ::LeaderboardData& LeaderboardData();
    static ::SoundsManager& SoundsManager();
    /// Nullptr if it didn't exist when the services were created.
    static ::PerformanceAnalytics* PerformanceAnalytics();

    /// Services that exist only during a battle. A scene is a battle when a root object's name contains "battle".
    struct DynamicOnBattle : BattleMapInput {
        Ref<::AbilityContextController> AbilityContextController;
        Ref<::BulletWorld> BulletWorld;
        Ref<::CircleOnTerrainController> CircleOnTerrainController;
        Ref<::LevelController> LevelController;
        Ref<::LevelCompleteController> LevelCompleteController;
        Ref<::DropController> DropController = {};
        Ref<::AbilityDropBlackList> AbilityDropBlackList = {};
        Ref<::ActiveAbilityExecutor> ActiveAbilityExecutor = {};
        std::shared_ptr<::GameObjectsFactory> GameObjectsFactory = {};
    };
    static bool InBattleNow();
    static DynamicOnBattle& OnBattle();  ///< throws if no battle is running
    /// Sets the map and view for the next battle scene that loads.
    static void SetBattleMapInput(BattleMapInput);

    /// Creates the services, unless they exist already. They are destroyed with the engine.
    static void CreateServices(std::shared_ptr<::ConstantGameSettings>, std::shared_ptr<::GameSettings>,
                               std::shared_ptr<::PlayerState>);
    static void SetPlayerState(std::shared_ptr<::PlayerState>);
    /// Reads the save on this device and migrates it. For the state of the running game, use PlayerState().
    static std::shared_ptr<::PlayerState> LoadPlayerData();
    static bool IsCreated() { return services != nullptr; }
    static void Dispose();
    /// Returns what CreateServices() was given, so that the services can be created again.
    static InitializationSharedData Foundation();

private:
    struct Services;
    static Services& Current();
    static std::shared_ptr<Services> services;
};
