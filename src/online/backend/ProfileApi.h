#pragma once

#include <string>

#include "engine/flow/Task.h"

/// The player's public profile. Empty: there is none.
struct Profile {
    std::string id, publicName;
    int league = 0;
    bool operator==(const Profile&) const = default;
};

/// The player's profile on the game's own backend. Throws when a request fails or its answer can't be read.
class ProfileApi {
public:
    static Task<Profile> GetProfile();
    /// Returns the changed profile.
    static Task<Profile> ChangeName(std::string nextName);

    static Profile ReadProfile(const std::string& answer);
};
