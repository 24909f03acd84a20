#pragma once

#include <memory>

class ConstantGameSettings;
class EquipData;
class EventService;
class GameSettings;
class LevelSettingsProvider;
class PlayerSettings;
struct PlayerState;
class PlayerStateProvider;
class ProfileData;
class ResourceSettings;
class SOContext;

/// Where all code finds what lives as long as the game: `Runtime::PlayerState()`. Filled once at start-up; asking
/// before that throws "Runtime service not created".
class Runtime {
public:
    static ::ConstantGameSettings& ConstantGameSettings();
    static ::EventService& EventService();
    static ::PlayerState& PlayerState();
    static ::GameSettings& GameSettings();
    static ::ResourceSettings& ResourceSettings();
    static ::EquipData& EquipData();
    static ::PlayerSettings& PlayerSettings();
    static ::PlayerStateProvider& PlayerStateProvider();

    /// Does nothing when the registry is filled already. The services end with the engine.
    static void CreateServices(std::shared_ptr<::ConstantGameSettings>, std::shared_ptr<::GameSettings>,
                               std::shared_ptr<::PlayerState>);
    static bool IsCreated() { return services != nullptr; }
    static void Dispose();

private:
    struct Services;
    static Services& Current();
    static std::shared_ptr<Services> services;
};
