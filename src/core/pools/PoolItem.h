#pragma once

#include "engine/world/Object.h"

class Pool;

/// `Activate` is called each time the object is taken from its pool.
class IActivatable {
public:
    virtual ~IActivatable() = default;
    virtual void Activate() = 0;
};

/// The component that a pool adds to each of its copies; whoever took the copy returns it by `Release`.
class PoolItem : public Component {
public:
    void Release();
    void ReActivate();
    void OnDestroy() override;

private:
    friend class Pool;
    Pool* owner = nullptr;
};
