#pragma once

#include <glm/glm.hpp>
#include <vector>

/// The simulated player's route round walls and water. The old route is kept until a shorter one is found: otherwise
/// the hero might turn back again and again between two routes of similar length.
class Route {
public:
    /// The direction to go now. The route leads through hazards only if there is no other, or if `anyGround` is true.
    glm::vec3 Towards(glm::vec3 goal, glm::vec3 from, bool anyGround);
    void Forget() { corners.clear(); }

private:
    std::vector<glm::vec3> corners;  // the corners of the route that are still ahead; the last one is the goal
};
