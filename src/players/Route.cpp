#include "players/Route.h"

#include <utility>

#include "engine/Engine.h"
#include "engine/navigation/Navigation.h"
#include "engine/world/Placement.h"

static std::vector<glm::vec3> FindRoute(glm::vec3 from, glm::vec3 goal, bool anyGround) {
    auto path = Engine::Navigation().FindPath(from, goal, 1u << Navigation::Area("Walkable"));
    if (path.status != NavPath::Status::Complete || anyGround) path = Engine::Navigation().FindPath(from, goal);
    // The path covers only ground where enemies can walk, but the hero and the goal may be outside of it. So the goal
    // replaces the last corner, and without a corner in between, the way is straight.
    std::vector<glm::vec3> way;
    if (path.corners.size() > 2)
        for (auto& corner : path.corners) way.push_back(Flat(corner));
    if (!way.empty()) way.pop_back();
    way.push_back(goal);
    return way;
}

static float LengthOfRoute(glm::vec3 from, const std::vector<glm::vec3>& way) {
    float length = 0;
    for (auto& corner : way) length += glm::distance(std::exchange(from, corner), corner);
    return length;
}

glm::vec3 Route::Towards(glm::vec3 goal, glm::vec3 from, bool anyGround) {
    goal = Flat(goal);
    auto found = FindRoute(from, goal, anyGround);
    from = Flat(from);
    if (corners.empty() || corners.back() != goal || LengthOfRoute(from, found) < LengthOfRoute(from, corners))
        corners = std::move(found);
    constexpr float reach = 0.4f;  // more than half a step: otherwise he could go to and fro across a corner for ever
    while (corners.size() > 1 && glm::distance(corners[0], from) < reach) corners.erase(corners.begin());
    return Normalized(corners[0] - from);
}
