#pragma once

#include <glm/glm.hpp>
#include <limits>
#include <vector>

class Combat;

/// The hero's enemies who take part in the fight now.
std::vector<Combat*> FightingEnemies();

/// The one of these fighters who is nearest to that place on the ground. Null if none is within reach.
Combat* NearestOf(const std::vector<Combat*>& fighters, glm::vec3 place,
                  float reach = std::numeric_limits<float>::max());
inline Combat* NearestEnemy(glm::vec3 place, float reach = std::numeric_limits<float>::max()) {
    return NearestOf(FightingEnemies(), place, reach);
}
/// Within which distance of that place so many enemies are, or all of them if they are fewer. Infinite without any.
float DistanceToCrowd(glm::vec3 place, int crowd);
inline bool IsEnemyNear(glm::vec3 place, float reach) {
    return NearestEnemy(place, reach);
}

/// Whether an enemy stands in the way that leads from that place in this direction, `width` units wide.
bool IsEnemyInWay(glm::vec3 start, glm::vec3 direction, float length, float width);
