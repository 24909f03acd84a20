#pragma once

#include <string>

#include "core/GameSceneManager.h"
#include "core/StartOptions.h"
#include "engine/Engine.h"
#include "engine/system/Device.h"
#include "engine/text/Terms.h"
#include "settings/catalogue/ExternalServices.h"

/// One of the game's own pages, in the player's browser. While it has no address, he is told so.
inline void OpenPage(std::string ExternalServices::*page, const std::string& excuse) {
    std::string address = (*ExternalServices::Load(StartOptions::Current().debug)).*page;
    if (address.empty())
        GameSceneManager::ShowGlobalMessage(excuse, 2);
    else
        Engine::Device().OpenAddress(address);
}
