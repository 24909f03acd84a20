#pragma once

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/world/Ref.h"

class BattleSide;
class Enemy;
class EnemyDesignerData;

/// An enemy that is thrown: it takes the place of a shot's model, and fights where the shot ends.
class ThrownEnemy {
public:
    ThrownEnemy() = default;
    /// Creates the enemy on the thrower's side, as strong as the section makes it.
    ThrownEnemy(const EnemyDesignerData&, const BattleSide&, glm::vec3 position);

    void Place(glm::vec3 position, glm::quat rotation);
    void SetFree();
    void Vanish();

private:
    Ref<Enemy> enemy;
};
