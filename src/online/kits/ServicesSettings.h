#pragma once

#include <string>
#include <vector>

#include "engine/world/Assets.h"

/// Keys for external services, which the publisher of the game must set. The implementations
/// without external services need none.
class ServicesSettings : public Asset {
public:
    std::string AppsFlyerAppIdIos, AppsFlyerDevKey;                           ///< keys of the attribution service
    std::string AmplitudeKey;                                                 ///< key of the product analytics
    std::string ApplovinKey, AdMobKeyIos, AdMobKeyAndroid, rewardedAdUnitId;  ///< keys of the ad services
    std::string OneSignalKey;                                                 ///< key of the push notifications
    std::vector<std::string> iAPIds;
    static std::string BUNDLE_ID();

    /// If the content doesn't define any keys, they are empty.
    static std::shared_ptr<ServicesSettings> Load();

    FIELDS(ServicesSettings, AppsFlyerAppIdIos, AppsFlyerDevKey, AmplitudeKey, ApplovinKey, AdMobKeyIos,
           AdMobKeyAndroid, rewardedAdUnitId, OneSignalKey, iAPIds)
};
