#pragma once

#include "engine/world/Component.h"

/// Lets a fight be heard.
class BattleSounds : public Component {
public:
    void OnCreate() override;

    FIELDS(BattleSounds)
};
