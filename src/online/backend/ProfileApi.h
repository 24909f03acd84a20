#pragma once

#include <string>

#include "engine/flow/Task.h"

/// How the player is known to others. Empty: he isn't.
struct Profile {
    std::string id, publicName;
    int league = 0;
    bool operator==(const Profile&) const = default;
};

/// Asks the game's own backend. What it refuses, or answers in no readable way, is thrown.
class ProfileApi {
public:
    static Task<Profile> GetProfile();
    /// With the profile after the change.
    static Task<Profile> ChangeName(std::string nextName);

    static Profile ReadProfile(const std::string& answer);
};
