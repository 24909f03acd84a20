#pragma once

#include <memory>
#include <vector>

#include "engine/world/Assets.h"

/// An asset that is reset when the game restarts.
class DisposableSO : public Asset {
public:
    virtual void Dispose() {}
    FIELDS(DisposableSO)
};
