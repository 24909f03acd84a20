#include "online/profile/ProfileData.h"

void ProfileData::Load(std::function<Task<::Profile>()> ask) {
    if (Loading.Value()) return;
    Loading.SetValue(true);
    Run(Answer(ask()));
}

Routine ProfileData::Answer(Task<::Profile> request) {
    try {
        ::Profile answer = co_await request;
        if (answer != ::Profile()) Profile.SetValue(answer);
    } catch (...) {
        Log::Caught("the player's profile");
    }
    Loading.SetValue(false);
}
