#pragma once

#include <string>
#include <vector>

#include "engine/world/Assets.h"

/// The keys for external services. The publisher of the game fills them in; the local implementations need none.
class ServicesSettings : public Asset {
public:
    std::string AppsFlyerAppIdIos, AppsFlyerDevKey;                           ///< attribution
    std::string AmplitudeKey;                                                 ///< product analytics
    std::string ApplovinKey, AdMobKeyIos, AdMobKeyAndroid, rewardedAdUnitId;  ///< ads
    std::string OneSignalKey;                                                 ///< push
    std::vector<std::string> iAPIds;
    static std::string BUNDLE_ID();

    /// With empty keys when the content has none.
    static std::shared_ptr<ServicesSettings> Load();

    FIELDS(ServicesSettings, AppsFlyerAppIdIos, AppsFlyerDevKey, AmplitudeKey, ApplovinKey, AdMobKeyIos,
           AdMobKeyAndroid, rewardedAdUnitId, OneSignalKey, iAPIds)
};
