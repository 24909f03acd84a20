#pragma once

#include "core/variables/DisposableSO.h"

/// Lists the assets that lose their listeners when the debug panel resets the game.
class SODisposer : public Asset {
public:
    std::vector<std::shared_ptr<DisposableSO>> Disposables;
    FIELDS(SODisposer, Disposables)
};

struct StaticDisposer {
    /// Releases all that outlives the scenes: the listeners of assets, the modules, the services and every timer.
    static void Dispose();
};
