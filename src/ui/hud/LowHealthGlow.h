#pragma once

#include "engine/world/Component.h"

/// Lets the EdgeGlow of its object shine faintly while the hero has little health. The less is left, the stronger it
/// shines.
class LowHealthGlow : public Component {
public:
    void OnFrame() override;
    FIELDS(LowHealthGlow)
};
