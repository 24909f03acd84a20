#pragma once

#include <string>

#include "engine/flow/Task.h"

class AuthApi {
public:
    /// With which this device signs in. Never log it.
    static Task<std::string> GetAuthToken();
};
