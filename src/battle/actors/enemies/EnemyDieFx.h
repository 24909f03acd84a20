#pragma once

#include "engine/flow/Routine.h"
#include "engine/world/Template.h"

class Enemy;

/// Shows an enemy's death: it falls, bursts, and is gone.
class EnemyDieFx : public Component {
public:
    void OnCreate() override;

private:
    Routine Show(Enemy&);
    Routine BurstInChain();
    std::shared_ptr<Template> enemyDieFx, bossDieFX;
    std::shared_ptr<Template> chainEffect;  // a boss doesn't go at once: this comes all over his body first
    int chainLength = 0;

public:
    FIELDS(EnemyDieFx, enemyDieFx, bossDieFX, chainEffect, chainLength)
};
