#pragma once

#include "core/events/ReactiveProperty.h"
#include "online/backend/ProfileApi.h"

/// The player's online profile, for views to subscribe to. It keeps its value while the backend can't be reached.
class ProfileData : public RoutineOwner {
public:
    ReactiveProperty<::Profile> Profile;
    ReactiveProperty<bool> Loading;  ///< meanwhile further requests are ignored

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
