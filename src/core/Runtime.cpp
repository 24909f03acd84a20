#include "core/Runtime.h"

#include "core/ConstantGameSettings.h"
#include "core/EventService.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"

struct Runtime::Services {
    std::shared_ptr<::ConstantGameSettings> ConstantGameSettings;
    std::shared_ptr<::GameSettings> GameSettings;
    std::shared_ptr<::PlayerState> PlayerState;
    ::EventService EventService;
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

void Runtime::CreateServices(std::shared_ptr<::ConstantGameSettings> constantGameSettings,
                             std::shared_ptr<::GameSettings> gameSettings, std::shared_ptr<::PlayerState> playerState) {
    if (services) return;
    if (!constantGameSettings) throw Error("Can not init runtime without ConstantGameSettings");
    if (!gameSettings) throw Error("Can not init runtime without GameSettings");
    if (!playerState) throw Error("Can not init runtime without PlayerState");
    services = std::make_shared<Services>();
    services->ConstantGameSettings = std::move(constantGameSettings);
    services->GameSettings = std::move(gameSettings);
    services->PlayerState = std::move(playerState);
    Engine::Ending().Subscribe([] { Dispose(); });
}

void Runtime::Dispose() {
    services.reset();
}
