#pragma once

#include "engine/world/Component.h"

/// Marks a boss. Its health is shown at the top of the screen.
class EnemyBoss : public Component {
public:
    FIELDS(EnemyBoss)
};

/// Marks an enemy that is stronger than others of its kind. Its health bar looks different.
class EnemyEpic : public Component {
public:
    FIELDS(EnemyEpic)
};
