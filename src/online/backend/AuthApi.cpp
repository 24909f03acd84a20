#include "online/backend/AuthApi.h"

#include "engine/Engine.h"
#include "engine/data/Document.h"
#include "engine/system/Device.h"
#include "online/backend/Backend.h"

Task<std::string> AuthApi::GetAuthToken() {
    return Ask({"POST", "/api/v1/auth", "Failed to get auth token", LogLevel::Error, WriteJson(Engine::Device().Id()),
                /*withToken*/ false});
}
