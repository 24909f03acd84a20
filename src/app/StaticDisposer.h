#pragma once

#include "core/variables/DisposableSO.h"

/// The asset that lists what is tidied when the game starts over.
class SODisposer : public Asset {
public:
    std::vector<std::shared_ptr<DisposableSO>> Disposables;
    FIELDS(SODisposer, Disposables)
};

struct StaticDisposer {
    /// Lets go of all that outlives the scenes: the listeners of assets, the modules, the registry, every timer.
    static void Dispose();
};
