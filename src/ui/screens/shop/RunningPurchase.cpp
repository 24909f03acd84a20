#include "ui/screens/shop/RunningPurchase.h"

#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/base/Log.h"
#include "engine/world/Object.h"
#include "meta/shop/ShopModule.h"
#include "state/currencies/ResourceSettings.h"
#include "ui/screens/popups/Refusal.h"

void RunningPurchase::Start(const std::string& itemId, const Context& context, PurchaseCallback answer) {
    id = itemId;
    setLoading = context.setLoading;
    try {
        if (!context.prefCoverUp) throw Error("prefCoverUp isn't set: nothing blocks touches during the purchase");
        coverUp = &context.prefCoverUp->Copy(context.parentCanvas);
    } catch (...) {
        Log::Caught(context.coverError);
    }
    try {
        setLoading(true);
        Runtime::ResourceSettings().SyncTempViewMagicParts();
        GameServices::Shop().PurchaseIntent(
            itemId, [view = Ref<Component>(&context.view), answer](const PurchaseResult& result) {
                if (view) answer(result);
            });
    } catch (...) {
        Log::Caught(context.error);
        End();
        ShowRefusal("Sorry, something went wrong");
    }
}

void RunningPurchase::End() {
    id.clear();
    if (auto set = std::exchange(setLoading, {})) set(false);
    Uncover();
}

void RunningPurchase::Uncover() {
    if (coverUp) coverUp->Destroy();
}
