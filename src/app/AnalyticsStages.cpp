/*
 * Two loading stages that start analytics and the measurement of performance. Both do their work
 * at once and finish without waiting.
 */
#include "app/AnalyticsStages.h"

#include "engine/Engine.h"
#include "engine/services/Services.h"
#include "engine/world/Scenes.h"
#include "online/account/FirebaseAccount.h"
#include "online/analytics/PerformanceAnalytics.h"
#include "online/kits/AdsStats.h"
#include "online/kits/ServicesSettings.h"

Routine AmplitudeInitialize::Init(InitializationSharedData&, Process) {
    try {
        auto& kit = AdsStats::ProductAnalytics();
        if (!FirebaseAccount::userId.empty()) kit.SetUser(FirebaseAccount::userId);
        kit.Start(ServicesSettings::Load()->AmplitudeKey, {{"sessionEvents", true}, {"advertisingIdAsDeviceId", true}});
    } catch (...) {
        // A failure is only logged, so that loading goes on without analytics.
        Log::Caught(Title());
    }
    co_return;
}

Routine PerformanceService::Init(InitializationSharedData&, Process) {
    auto& host = Object::Make("[PerformanceService]");
    // Keeps the measuring object alive when scenes change.
    Engine::Scenes().Keep(host);
    host.Add<PerformanceAnalytics>();
    co_return;
}
