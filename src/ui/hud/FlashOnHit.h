#pragma once

#include "engine/world/Component.h"

struct HitEventData;

/// Lets each enemy that is hit flash for a moment.
class FlashOnHit : public Component {
public:
    void OnHit(const HitEventData&);
    void OnCreate() override;

private:
    float flashSpeed = 0.2f;  // seconds for a flash

public:
    FIELDS(FlashOnHit, flashSpeed)
};
