#pragma once

#include "core/events/ReactiveProperty.h"
#include "online/backend/ProfileApi.h"

/// The player's online profile, to which views can subscribe. While the backend can't be reached, the old value stays.
class ProfileData : public RoutineOwner {
public:
    ReactiveProperty<::Profile> Profile;
    ReactiveProperty<bool> Loading;  ///< while this is true, further requests are ignored

    void GetProfile() {
        Load([] { return ProfileApi::GetProfile(); });
    }
    void ChangeName(const std::string& nextName) {
        Load([nextName] { return ProfileApi::ChangeName(nextName); });
    }

private:
    void Load(std::function<Task<::Profile>()> ask);
    Routine Answer(Task<::Profile>);
};
