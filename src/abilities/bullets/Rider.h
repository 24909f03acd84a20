#pragma once

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/world/Ref.h"

class BattleSide;
class Enemy;
class EnemyDesignerData;

/// An enemy that comes flying: it is what the shot looks like, and fights where that ends.
class Rider {
public:
    Rider() = default;
    /// On the side of whoever throws it, and as strong as its section makes it.
    Rider(const EnemyDesignerData&, const BattleSide&, glm::vec3 position);

    void Place(glm::vec3 position, glm::quat rotation);
    void SetFree();
    void Vanish();

private:
    Ref<Enemy> enemy;
};
