#pragma once

#include "engine/navigation/Navigation.h"
#include "engine/world/Object.h"

/// Walks its object over the ground to a destination, around walls and other agents. While it stands, other code may
/// move the object; the agent follows.
class NavAgent : public Component {
public:
    float speed = 3.5f, acceleration = 20;  ///< units a second
    float angularSpeed = 720;               ///< degrees a second; at 0 it keeps its heading
    float radius = 0.5f;
    float stoppingDistance = 0;

    bool IsOnMesh() const;
    /// Sets where to walk, from the next frame on. Setting the same destination again changes nothing.
    void SetDestination(glm::vec3);
    glm::vec3 Destination() const { return destination; }
    /// Puts its object on the ground nearest to that place and forgets its destination.
    void Warp(glm::vec3);
    /// A stopped agent keeps its path, and can continue later.
    bool IsStopped() const { return stopped; }
    void SetStopped(bool next) { stopped = next; }

    glm::vec3 Velocity() const;
    bool IsPathPending() const { return going && !found; }
    bool HasPath() const { return going && found; }
    /// The distance along its path; 0 when it has none.
    float RemainingDistance() const;
    /// The path to a point, without walking there.
    NavPath PathTo(glm::vec3 point) const;

    void OnEnable() override;
    void OnDisable() override;

    FIELDS(NavAgent, speed, acceleration, angularSpeed, radius, stoppingDistance)

private:
    friend class Navigation;
    void Prepare();
    void Follow(float seconds);
    void Turn(glm::vec3 heading, float seconds);
    void Halt();

    glm::vec3 destination{0};
    glm::vec3 lastPosition{0};  // its place on the ground before the crowd's last step
    float heldBack = 0;         // seconds in which it walked without getting anywhere
    int crowdIndex = -1;        // its index in the crowd
    bool going = false, stopped = false;
    bool awaitsPath = false, found = false;  // its path: must still be requested; was found
};
