#pragma once

#include <functional>

#include "engine/world/Component.h"
#include "engine/world/Template.h"
#include "meta/shop/PurchaseResult.h"

/// The purchase that a view is making, one at a time: it knows the item, sets the view to loading, and blocks touches
/// with a cover.
class RunningPurchase {
public:
    struct Context {
        Component& view;  ///< the view that buys; `answer` is called only while it exists
        std::function<void(bool)> setLoading;
        std::shared_ptr<Template> prefCoverUp;
        Object* parentCanvas;
        const char *coverError, *error;  ///< messages for the log if showing the cover or the purchase throws
    };

    /// `answer` may be called before this returns. The purchase runs until `End`. If the shop throws, the player is
    /// told, the purchase ends, and `answer` isn't called.
    void Start(const std::string& itemId, const Context&, PurchaseCallback answer);
    void End();
    void Uncover();
    ~RunningPurchase() { Uncover(); }

    const std::string& Id() const { return id; }
    explicit operator bool() const { return !id.empty(); }

private:
    std::string id;
    std::function<void(bool)> setLoading;
    Ref<Object> coverUp;
};
