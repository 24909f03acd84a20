#pragma once

#include <cstdint>
#include <glm/glm.hpp>
#include <map>
#include <optional>
#include <vector>

#include "players/HazardSense.h"
#include "players/Route.h"

struct Bullet;
class Combat;
class LevelController;

/// Steers the hero for the simulated player of scripts. It compares standing still and sixteen directions, and takes
/// the one with the lowest cost: the danger there, and the deviation from where the hero should go.
class Footwork {
public:
    explicit Footwork(LevelController& level) : level(level) {}

    /// The direction for the stick; zero: stand still and shoot.
    glm::vec3 Steer(bool dodges);
    std::vector<Combat*> Enemies() const;

private:
    /// Whether the hero has been in a cleared section for too long. Then he walks straight to the exit.
    bool IsInAHurry() const;
    /// Whether the hero has stood and shot for long without hurting anybody. Then the hero goes nearer to the enemy: a
    /// bullet can hit a corner that the line of sight just misses.
    bool ShootsInVain() const;
    void CountVainShots();
    /// Grows while the hero hurts nobody, faster when the hero is hurt. The bolder the hero, the less danger counts: a
    /// cornered hero must shoot, and a hero behind a wall must leave it.
    float Boldness() const;
    /// The position of a drop in the section. A drop that can't be reached or picked up is given up after a while.
    std::optional<glm::vec3> DropToFetch();
    float Cost(glm::vec3 way, glm::vec3 desired) const;
    /// The direction to go if there were no danger; zero: stand still, for example to shoot.
    glm::vec3 DesiredDirection();
    glm::vec3 WayTo(glm::vec3 goal);
    /// Zero if no wall is between the hero and an enemy: then the hero can stand and shoot. Otherwise, or after
    /// shooting in vain for long, the direction in which the route to the nearest enemy starts.
    glm::vec3 NearerToTarget();
    static unsigned Walls();
    /// The danger of going that way: what would hit the hero within the next second or so, and how cornered the hero
    /// would be.
    float Danger(glm::vec3 way) const;
    /// Rises near the section's borders and most in its corners, where few ways lead out.
    float Cornered(glm::vec3 place) const;
    static float Near(const Bullet& bullet, glm::vec3 there, float time);

    LevelController& level;
    glm::vec3 hero{0}, last{0}, before{0};
    float speed = 0;
    bool isStuck = false;     // whether the hero didn't move since the last call; then a random direction is tried once
    int alone = 0;            // number of calls since the section last had a living enemy
    int inVain = 0;           // number of calls in which the hero stood still, since the enemies' health last changed
    int callsWithoutHit = 0;  // number of calls without a hit; a hit on enemies subtracts 25, a hit on the hero adds 25
    float enemyHealth = 0, heroHealth = 0;
    Route route;
    std::map<std::int64_t, int> fetching;  // in how many calls the hero has gone for each drop, by its id
    std::optional<HazardSense> hazards;
};
