#pragma once

#include "engine/world/Object.h"

class Pool;

/// Hears each time its object comes out of its pool.
class IActivatable {
public:
    virtual ~IActivatable() = default;
    virtual void Activate() = 0;
};

/// What a pool adds to each of its copies. Whoever took one gives it back here.
class PoolItem : public Component {
public:
    void Release();
    void ReActivate();
    void OnDestroy() override;

private:
    friend class Pool;
    Pool* owner = nullptr;
};
