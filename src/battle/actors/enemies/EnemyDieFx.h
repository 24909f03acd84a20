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
    Routine BurstInChain(float seconds);
    void ShowWhereItLies(const std::shared_ptr<Template>&);
    void ThrowBody(const Enemy&);
    std::shared_ptr<Template> enemyDieFx, bossDieFX;
    std::shared_ptr<Template> chainEffect;  // for a boss: one of the explosions all over its body, before it bursts
    int chainLength = 0;
    /// What is drawn beside the body while the enemy lives, such as sparks or the ring that shows how far he reaches.
    std::vector<Ref<Component>> attire;
    glm::vec3 thrown{0};  // how far the body has been thrown from the place where it died

public:
    FIELDS(EnemyDieFx, enemyDieFx, bossDieFX, chainEffect, chainLength)
};
