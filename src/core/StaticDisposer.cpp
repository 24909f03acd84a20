/*
 * Disposes the assets that the SODisposer asset lists, then the game services, the runtime and
 * last the scheduler.
 */
#include "core/StaticDisposer.h"

#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/Scheduler.h"

void StaticDisposer::Dispose() {
    for (auto& asset : LoadAsset<SODisposer>("SODisposer")->Disposables)
        if (asset) asset->Dispose();
    GameServices::Dispose();
    Runtime::Dispose();
    Scheduler::Dispose();
}
