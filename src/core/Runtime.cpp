/*
 * Keeps the game-long services in one shared object that CreateServices() fills and Dispose()
 * drops. The accessors go through Current(), so they throw outside that span. The references they
 * return don't keep a service alive.
 */
#include "core/Runtime.h"

#include "core/ConstantGameSettings.h"
#include "core/EventService.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "state/EquipData.h"
#include "state/PlayerSettings.h"
#include "state/PlayerStateProvider.h"

// Members are destroyed in reverse order, so the provider goes before the state and settings it
// was built from.
struct Runtime::Services {
    // The leading :: is needed because the member has the same name as its class.
    std::shared_ptr<::ConstantGameSettings> ConstantGameSettings;
    std::shared_ptr<::GameSettings> GameSettings;
    std::shared_ptr<::PlayerState> PlayerState;
    ::EventService EventService;
    std::unique_ptr<::EquipData> EquipData;
    std::unique_ptr<::PlayerSettings> PlayerSettings;
    std::unique_ptr<::PlayerStateProvider> PlayerStateProvider;
};

std::shared_ptr<Runtime::Services> Runtime::services;

Runtime::Services& Runtime::Current() {
    if (!services) throw Error("Runtime service not created");
    return *services;
}

ConstantGameSettings& Runtime::ConstantGameSettings() {
    return *Current().ConstantGameSettings;
}
EventService& Runtime::EventService() {
    return Current().EventService;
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

void Runtime::CreateServices(std::shared_ptr<::ConstantGameSettings> constantGameSettings,
                             std::shared_ptr<::GameSettings> gameSettings, std::shared_ptr<::PlayerState> playerState) {
    // A second call ignores its arguments, even null ones. To replace the services, call Dispose()
    // first.
    if (services) return;
    // The checks come before the object is created, so a rejected call leaves IsCreated() false.
    if (!constantGameSettings) throw Error("Can not init runtime without ConstantGameSettings");
    if (!gameSettings) throw Error("Can not init runtime without GameSettings");
    if (!playerState) throw Error("Can not init runtime without PlayerState");
    services = std::make_shared<Services>();
    services->ConstantGameSettings = std::move(constantGameSettings);
    services->GameSettings = std::move(gameSettings);
    services->PlayerState = std::move(playerState);
    services->EquipData = std::make_unique<::EquipData>();
    services->PlayerSettings = std::make_unique<::PlayerSettings>();
    // The parameters are already moved from, so the accessors supply the objects. They work here
    // only because `services` and these two members are set.
    services->PlayerStateProvider = std::make_unique<::PlayerStateProvider>(PlayerState(), GameSettings());
    Engine::Ending().Subscribe([] { Dispose(); });
}

void Runtime::Dispose() {
    // The pointer is already null while the services are destroyed, so a destructor that calls an
    // accessor gets the exception from Current(). Repeated calls do nothing.
    services.reset();
}
