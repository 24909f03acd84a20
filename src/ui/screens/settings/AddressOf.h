#pragma once

#include <string>

#include "core/StartOptions.h"
#include "settings/catalogue/ExternalServices.h"

/// The address of one of the game's web pages; empty if there is none.
inline std::string AddressOf(std::string ExternalServices::*page) {
    return (*ExternalServices::Load(StartOptions::Current().debug)).*page;
}
