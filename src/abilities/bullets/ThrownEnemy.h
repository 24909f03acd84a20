#pragma once

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/world/Ref.h"

class BattleSide;
class Enemy;
class EnemyDesignerData;

/// An enemy that is thrown like a shot. It replaces the shot's model, and begins to fight where the shot ends.
class ThrownEnemy {
public:
    ThrownEnemy() = default;
    /// Creates an enemy that fights on `side`. The current section determines its health and damage.
    ThrownEnemy(const EnemyDesignerData&, const BattleSide&, glm::vec3 position);

    void Place(glm::vec3 position, glm::quat rotation);
    void SetFree();
    void Vanish();

private:
    Ref<Enemy> enemy;
};
