#pragma once

#include <cstdint>
#include <glm/glm.hpp>
#include <map>
#include <optional>
#include <vector>

#include "debug/HazardSense.h"
#include "debug/Route.h"

struct Bullet;
class Combat;
class LevelController;

/// Where the plain player of scripts goes: of standing still and sixteen ways he takes the one that costs least, in
/// danger and in straying from what he wants.
class Footwork {
public:
    explicit Footwork(LevelController& level) : level(level) {}

    /// Where he steers; zero: he stands and shoots.
    glm::vec3 Steer(bool dodges);
    std::vector<Combat*> Enemies() const;

private:
    /// Who has dithered between the hazards of a clean section for so long walks straight through them.
    bool IsInAHurry() const;
    /// A shot is wider than his glance, and may end at a corner that he sees past. Who has stood so long and hurt
    /// nobody goes a few steps nearer.
    bool ShootsInVain() const;
    void CountVainShots();
    /// The longer he hurts nobody, and the more they hurt him meanwhile, the less he lets danger turn him from what he
    /// wants: who is cornered must shoot, and who waits behind a wall must come round it.
    float Resolve() const;
    /// What lies in his section. One that he can't reach or take he leaves after a while.
    std::optional<glm::vec3> DropToFetch();
    float Cost(glm::vec3 way, glm::vec3 wish) const;
    /// Where he would go if nothing could hit him; zero: he has somebody to shoot at.
    glm::vec3 Wish();
    glm::vec3 WayTo(glm::vec3 goal);
    /// He shoots only what he can see: behind a wall he looks for a better place.
    glm::vec3 NearerToTarget();
    static unsigned Walls();
    /// What would hit him within the next second if he went that way, and how cornered he would be then.
    float Danger(glm::vec3 way) const;
    /// Near a wall there are few ways out, in a corner none.
    float Cornered(glm::vec3 place) const;
    static float Near(const Bullet& bullet, glm::vec3 there, float time);

    LevelController& level;
    glm::vec3 hero{0}, last{0}, before{0};
    float speed = 0;
    bool isStuck = false;  // then he tries any way, but never twice: he may be shut in by enemies
    int alone = 0;         // looks around since he last saw an enemy
    int inVain = 0;        // looks around while he stood, since the enemies' health last changed
    int harmless = 0;      // looks around without hurting anybody; each hit makes up for 25, his or theirs
    float theirHealth = 0, hisHealth = 0;
    Route route;
    std::map<std::int64_t, int> fetching;  // his looks at each drop, by its id
    std::optional<HazardSense> hazards;
};
