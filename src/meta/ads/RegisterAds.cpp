#include "meta/ads/RegisterAds.h"

#include "engine/world/Types.h"
#include "meta/ads/TestAds.h"

void RegisterAds(Types& types) {
    types.Add<TestAdScreen>();
}
