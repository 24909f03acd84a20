#pragma once

#include <memory>
#include <vector>

#include "engine/world/Assets.h"

/// An asset whose values are reset when the game restarts.
class DisposableSO : public Asset {
public:
    virtual void Dispose() {}
    FIELDS(DisposableSO)
};
