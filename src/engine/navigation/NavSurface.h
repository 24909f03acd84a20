#pragma once

#include <memory>

#include "engine/world/Object.h"

/// The ground of one section, that agents walk on while it is switched on. It lies on the colliders on and below its
/// object: those no higher than a step are floor, the others stand in the way.
class NavSurface : public Component {
public:
    float agentRadius = 0.5f;  ///< how far from walls and stones agents keep

    /// Takes everything as it stands now. To be called when a level has been laid out.
    void Bake();

    void OnEnable() override;
    void OnDisable() override;

    FIELDS(NavSurface, agentRadius)

private:
    std::shared_ptr<unsigned char> baked;
    int size = 0;
    unsigned tile = 0;
};
