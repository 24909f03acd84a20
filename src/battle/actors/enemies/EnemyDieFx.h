#pragma once

#include "engine/flow/Routine.h"
#include "engine/world/Template.h"

class Enemy;

/// Shows an enemy's death: its body falls, bursts and disappears.
class EnemyDieFx : public Component {
public:
    void OnCreate() override;

private:
    Routine Show(Enemy&);
    Routine BurstInChain();
    std::shared_ptr<Template> enemyDieFx, bossDieFX;
    /// For a boss after whose death other bosses fight on: in place of `bossDieFX` and the explosions before it, which
    /// would look like a victory.
    std::shared_ptr<Template> bossSplitFX;
    std::shared_ptr<Template> chainEffect;  // for a boss: one of the explosions all over its body, before it bursts
    int chainLength = 0;

public:
    FIELDS(EnemyDieFx, enemyDieFx, bossDieFX, bossSplitFX, chainEffect, chainLength)
};
