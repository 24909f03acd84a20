#pragma once

#include <string>
#include <vector>

#include "engine/world/Assets.h"

/// The keys that outside kits know the game by. Whoever publishes it fills them in; the local forms need none.
class ServicesSettings : public Asset {
public:
    std::string AppsFlyerAppIdIos, AppsFlyerDevKey;                           ///< attribution
    std::string AmplitudeKey;                                                 ///< product analytics
    std::string ApplovinKey, AdMobKeyIos, AdMobKeyAndroid, rewardedAdUnitId;  ///< ads
    std::string OneSignalKey;                                                 ///< push
    std::vector<std::string> iAPIds;
    static std::string BUNDLE_ID();

    /// Empty ones where the content has none.
    static std::shared_ptr<ServicesSettings> Load();

    FIELDS(ServicesSettings, AppsFlyerAppIdIos, AppsFlyerDevKey, AmplitudeKey, ApplovinKey, AdMobKeyIos,
           AdMobKeyAndroid, rewardedAdUnitId, OneSignalKey, iAPIds)
};
