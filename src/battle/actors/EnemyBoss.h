#pragma once

#include "engine/world/Component.h"

/// Marks a boss.
class EnemyBoss : public Component {
public:
    FIELDS(EnemyBoss)
};
