#pragma once

#include <string>

#include "core/GameSceneManager.h"
#include "core/StartOptions.h"
#include "engine/Engine.h"
#include "engine/system/Device.h"
#include "engine/text/Terms.h"
#include "settings/catalogue/ExternalServices.h"

/// Of one of the game's own pages; empty while there is none.
inline std::string AddressOf(std::string ExternalServices::*page) {
    return (*ExternalServices::Load(StartOptions::Current().debug)).*page;
}

/// Shows the page in the player's browser. While it has no address, he is told so.
inline void OpenPage(std::string ExternalServices::*page, const std::string& excuse) {
    auto address = AddressOf(page);
    if (address.empty())
        GameSceneManager::ShowGlobalMessage(excuse, 2);
    else
        Engine::Device().OpenAddress(address);
}
