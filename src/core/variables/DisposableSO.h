#pragma once

#include <memory>
#include <vector>

#include "engine/world/Assets.h"

/// An asset that loses its listeners when the debug panel resets the game.
class DisposableSO : public Asset {
public:
    virtual void Dispose() {}
    FIELDS(DisposableSO)
};
