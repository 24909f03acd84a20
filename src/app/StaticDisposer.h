#pragma once

#include "core/variables/DisposableSO.h"

/// Lists the assets that lose their listeners when the debug panel resets the game.
class SODisposer : public Asset {
public:
    std::vector<std::shared_ptr<DisposableSO>> Disposables;
    FIELDS(SODisposer, Disposables)
};

struct StaticDisposer {
    /// For the reset in the debug panel: releases what outlives the scenes. These are the subscriptions to variables
    /// and events that are assets, the modules, the services and every timer.
    static void Dispose();
};
