#pragma once

#include <memory>
#include <vector>

#include "engine/world/Assets.h"

/// An asset that is tidied when the game starts over.
class DisposableSO : public Asset {
public:
    virtual void Dispose() {}
    FIELDS(DisposableSO)
};
