#pragma once

#include "engine/world/Component.h"

/// Switches on what lies below its object while the hero aims at its fighter.
class EnemySelectedIndicator : public Component {
public:
    void OnCreate() override;

    FIELDS(EnemySelectedIndicator)
};
