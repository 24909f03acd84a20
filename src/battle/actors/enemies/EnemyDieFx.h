#pragma once

#include "engine/flow/Routine.h"
#include "engine/world/Template.h"

class Enemy;

/// Shows an enemy's death: its body is thrown back, falls, bursts and disappears.
class EnemyDieFx : public Component {
public:
    void OnCreate() override;

private:
    Routine Show(Enemy&);
    Routine BurstInChain();
    void ShowWhereItLies(const std::shared_ptr<Template>&);
    void ThrowBody(const Enemy&, float length);
    std::shared_ptr<Template> enemyDieFx, bossDieFX;
    std::shared_ptr<Template> lastDieFx;  // shown beside `enemyDieFx` when a section's last enemy dies
    /// For a boss after whose death other bosses fight on: in place of `bossDieFX` and the explosions before it, which
    /// would look like a victory.
    std::shared_ptr<Template> bossSplitFX;
    std::shared_ptr<Template> chainEffect;  // for a boss: one of the explosions all over its body, before it bursts
    int chainLength = 0;
    /// What is drawn beside the body while the enemy lives, such as sparks or the ring that shows how far he reaches.
    std::vector<Ref<Component>> attire;
    glm::vec3 thrown{0};  // how far the body has been thrown from the place where it died

public:
    FIELDS(EnemyDieFx, enemyDieFx, lastDieFx, bossDieFX, bossSplitFX, chainEffect, chainLength)
};
