/*
 * Runs one purchase from the cover to the shop's answer. `Start` stores the id first, so the
 * purchase counts as running before the shop is asked, and a cover that fails is only logged. The
 * caller has to call `End` when the answer comes.
 */
#include "ui/screens/shop/RunningPurchase.h"

#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/base/Log.h"
#include "engine/world/Object.h"
#include "meta/shop/ShopModule.h"
#include "state/currencies/ResourceSettings.h"
#include "ui/screens/popups/Refusal.h"

void RunningPurchase::Start(const std::string& itemId, const Scenery& scenery, PurchaseCallback answer) {
    id = itemId;
    setLoading = scenery.setLoading;
    try {
        if (!scenery.prefCoverUp) throw Error("there is no cover");
        coverUp = &scenery.prefCoverUp->Copy(scenery.parentCanvas);
    } catch (...) {
        Log::Caught(scenery.coverError);
    }
    try {
        setLoading(true);
        Runtime::ResourceSettings().SyncTempViewMagicParts();
        GameServices::Shop().PurchaseIntent(
            itemId, [view = Ref<Component>(&scenery.view), answer](const PurchaseResult& result) {
                if (view) answer(result);
            });
    } catch (...) {
        Log::Caught(scenery.error);
        End();
        ShowRefusal("Sorry, something went wrong");
    }
}

void RunningPurchase::End() {
    id.clear();
    // The callback is taken out before it is called, so a second `End` doesn't reset the loading
    // state again.
    if (auto set = std::exchange(setLoading, {})) set(false);
    Uncover();
}

void RunningPurchase::Uncover() {
    if (coverUp) coverUp->Destroy();
}
