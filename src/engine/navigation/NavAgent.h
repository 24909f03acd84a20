#pragma once

#include "engine/navigation/Navigation.h"
#include "engine/world/Object.h"

/// Walks to a destination, around walls and other agents, by moving its object over the navigation mesh. If other code
/// moves the object, the agent continues from there.
class NavAgent : public Component {
public:
    float speed = 3.5f;        ///< units a second
    float angularSpeed = 720;  ///< degrees a second; 0: the agent doesn't turn
    float radius = 0.5f;
    float stoppingDistance = 0;
    bool anchored = false;  ///< never walks, and other agents can't push it aside

    bool IsOnMesh() const;
    /// Sets where to walk from the next frame on. Nothing changes if the agent is already on its way to the same point.
    void SetDestination(glm::vec3);
    glm::vec3 Destination() const { return destination; }
    /// Moves the object at once to the point on the navigation mesh that is nearest to the given one. Removes the
    /// destination.
    void Warp(glm::vec3);
    /// Whether the agent was told to stop. It keeps its path, and can continue later.
    bool IsStopped() const { return stopped; }
    void SetStopped(bool next) { stopped = next; }

    glm::vec3 Velocity() const;
    bool IsPathPending() const { return going && !found; }
    bool HasPath() const { return going && found; }
    /// The remaining length of the path; 0 if there is no destination.
    float RemainingDistance() const;
    /// Finds the path to a point. The agent doesn't walk there.
    NavPath PathTo(glm::vec3 point) const;

    void OnEnable() override;
    void OnDisable() override;

    FIELDS(NavAgent, angularSpeed, radius, stoppingDistance, anchored)

private:
    friend class Navigation;
    void Prepare();
    void Follow(float seconds);
    void Turn(glm::vec3 heading, float seconds);
    void Halt();

    glm::vec3 destination{0};
    glm::vec3 lastPosition{0};  // position on the mesh before the last update of the crowd
    float heldBack = 0;         // how long the agent has been walking without moving forward, in seconds
    int crowdIndex = -1;        // index of the agent in the crowd; -1: it isn't in it
    bool going = false, stopped = false;
    bool awaitsPath = false, found = false;  // whether the path must still be requested; whether it was found
};
