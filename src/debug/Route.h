#pragma once

#include <glm/glm.hpp>
#include <vector>

/// The simulated player's route round walls and water. Searching again often finds a longer route round the other side.
/// The old one is kept until a shorter one is found, or the hero would turn back again and again.
class Route {
public:
    /// The direction to go now. The route leads through hazards only if there is no other, or with `anyGround`.
    glm::vec3 Towards(glm::vec3 goal, glm::vec3 from, bool anyGround);
    void Forget() { corners.clear(); }

private:
    std::vector<glm::vec3> corners;  // the corners still ahead; the last one is the goal
};
