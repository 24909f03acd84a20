#include "online/backend/ProfileApi.h"

#include "online/backend/Backend.h"
#include "settings/balance/DataReader.h"

namespace {
struct ProfileDTO {
    std::string id, public_name;
    int league = 0;
    FIELDS(ProfileDTO, id, public_name, league)
};
}  // namespace

Profile ProfileApi::ReadProfile(const std::string& answer) {
    auto profile = DataReader::Deserialize<ProfileDTO>(answer, "the player's profile");
    return {profile.id, profile.public_name, profile.league};
}

static Task<Profile> AskForProfile(BackendCall call) {
    std::string answer = co_await Ask(call);
    co_return ProfileApi::ReadProfile(answer);
}

Task<Profile> ProfileApi::GetProfile() {
    return AskForProfile({"GET", "/api/v1/profile", "Failed to get profile", LogLevel::Error});
}

Task<Profile> ProfileApi::ChangeName(std::string nextName) {
    return AskForProfile(
        {"POST", "/api/v1/profile/name", "Failed to change name", LogLevel::Error, WriteJson(nextName)});
}
