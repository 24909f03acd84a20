#pragma once

#include <glm/glm.hpp>
#include <vector>

/// The plain player's way round walls and ponds. It is often found again as a longer one, round the other side: he
/// stays on his own until he finds a shorter one, or he would turn back for ever.
class Route {
public:
    /// Where to go now. With `anyGround` the way may lead through hazards; else it does so only if there is no other.
    glm::vec3 Towards(glm::vec3 goal, glm::vec3 from, bool anyGround);
    void Forget() { corners.clear(); }

private:
    std::vector<glm::vec3> corners;  // before him; the last one is the goal
};
