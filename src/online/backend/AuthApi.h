#pragma once

#include <string>

#include "engine/flow/Task.h"

class AuthApi {
public:
    /// The token for signing in as this device's user. Never log it.
    static Task<std::string> GetAuthToken();
};
