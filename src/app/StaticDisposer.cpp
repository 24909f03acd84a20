/*
 * Resets the assets first, then the popups, modules, services and timers. One try surrounds all
 * the steps, so a step that throws is logged and the later ones are skipped.
 */
#include "app/StaticDisposer.h"

#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/time/Scheduler.h"
#include "engine/base/Log.h"
#include "ui/screens/menu/PopupQueue.h"
#include "ui/widgets/input/CustomStandaloneInputModule.h"

void StaticDisposer::Dispose() try {
    for (auto& asset : LoadAsset<SODisposer>("SODisposer")->Disposables)
        if (asset) asset->Dispose();
    PopupQueue::Instance().Restart();
    GameServices::Dispose();
    Runtime::Dispose();
    Scheduler::Dispose();
    CustomStandaloneInputModule::Dispose();
} catch (...) {
    Log::Caught("the reset");
}
