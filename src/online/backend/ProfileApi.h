#pragma once

#include <string>

#include "engine/flow/Task.h"

/// The player's public profile. All fields are empty if there is none.
struct Profile {
    std::string id, publicName;
    int league = 0;
    bool operator==(const Profile&) const = default;
};

/// Reads and changes the player's profile in the game's backend. Throws if a request fails,
/// or if its answer can't be read.
class ProfileApi {
public:
    static Task<Profile> GetProfile();
    /// Returns the profile with the new name.
    static Task<Profile> ChangeName(std::string nextName);

    static Profile ReadProfile(const std::string& answer);
};
