#pragma once

#include <functional>

#include "engine/world/Component.h"
#include "engine/world/Template.h"
#include "meta/shop/PurchaseResult.h"

/// A view's one purchase, for as long as it runs: whose it is, that it is loading, and a cover that takes the fingers.
class RunningPurchase {
public:
    struct Scenery {
        Component& view;  ///< the answer comes only while this lives
        std::function<void(bool)> setLoading;
        std::shared_ptr<Template> prefCoverUp;
        Object* parentCanvas;
        const char *coverError, *error;  ///< for the log
    };

    /// The answer may come inside the call. The purchase runs until `End`, unless asking throws: then the player is
    /// told, and there is no answer.
    void Start(const std::string& itemId, const Scenery&, PurchaseCallback answer);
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
