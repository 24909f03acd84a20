#pragma once

#include <string>

#include "core/GameSceneManager.h"
#include "core/StartOptions.h"
#include "engine/Engine.h"
#include "engine/system/Device.h"
#include "engine/text/Terms.h"
#include "settings/catalogue/ExternalServices.h"

/// The address of one of the game's web pages; empty if there is none.
inline std::string AddressOf(std::string ExternalServices::*page) {
    return (*ExternalServices::Load(StartOptions::Current().debug)).*page;
}

/// Opens a page in the player's browser. If it has no address, shows `excuse` instead.
inline void OpenPage(std::string ExternalServices::*page, const std::string& excuse) {
    auto address = AddressOf(page);
    if (address.empty())
        GameSceneManager::ShowGlobalMessage(excuse, 2);
    else
        Engine::Device().OpenAddress(address);
}
