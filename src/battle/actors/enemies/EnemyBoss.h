#pragma once

#include "engine/world/Component.h"

/// Marks a boss. Its health is shown at the top of the screen. A boss who walks never leaves the picture: he is much
/// wider than the space that the walls keep free for his feet.
class EnemyBoss : public Component {
public:
    void OnLateFrame() override;

    FIELDS(EnemyBoss)
};

/// Marks an enemy that is stronger than others of its kind. Its health bar looks different.
class EnemyEpic : public Component {
public:
    FIELDS(EnemyEpic)
};
