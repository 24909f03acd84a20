#include "online/backend/ProfileApi.h"

#include <fmt/format.h>

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/system/Http.h"
#include "online/account/FirebaseAccount.h"
#include "settings/balance/DataReader.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/ExternalServices.h"

namespace {
struct ProfileDTO {
    std::string id, public_name;
    int league = 0;
    FIELDS(ProfileDTO, id, public_name, league)
};
}  // namespace

static Task<Profile> Ask(HttpRequest request, std::string whatFailed) {
    std::string token = co_await FirebaseAccount::GetAPIToken();
    request.address =
        fmt::format("{}{}?access_token={}", Runtime::ConstantGameSettings().es->leaderboard, request.address, token);
    request.headers = {{"Content-Type", "application/json"}};
    HttpAnswer answer = co_await Engine::Http().Send(request);
    if (answer.status != 200 || !answer.IsGood())
        throw Error(fmt::format("{} {}:{}", whatFailed, answer.status, answer.body));
    auto profile = DataReader::Deserialize<ProfileDTO>(answer.body, "the player's profile");
    co_return Profile{profile.id, profile.public_name, profile.league};
}

Task<Profile> ProfileApi::GetProfile() {
    return Ask({.address = "/api/v1/profile"}, "Failed to get profile");
}

Task<Profile> ProfileApi::ChangeName(std::string nextName) {
    return Ask({.address = "/api/v1/profile/name", .method = "POST", .body = WriteJson(nextName)},
               "Failed to change name");
}
