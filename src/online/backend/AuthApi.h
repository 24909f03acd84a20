#pragma once

#include <string>

#include "engine/flow/Task.h"

class AuthApi {
public:
    /// Returns the token with which the user of this device signs in. Must not be logged.
    static Task<std::string> GetAuthToken();
};
