/*
 * Waits until the crowd has stayed within reach long enough, then strikes and shows its shut look
 * until `untilStrike`, which the base class counts down, has run out.
 */
#include "battle/level/steered/SnapsAtEnemies.h"

#include <cmath>

#include "battle/level/map/EnemiesNear.h"
#include "engine/draw/arena/RingView.h"
#include "engine/world/Object.h"

void SnapsAtEnemies::OnStart() {
    Needs(open && shut && glow && restRing, "an open and a shut look, a glow and a ring");
}

void SnapsAtEnemies::Steer(glm::vec3, float seconds) {
    const glm::vec3 middle = Flat(Owner().Position());
    // Starts again from 0 when the crowd breaks up or while it is shut, so only an unbroken stay
    // counts.
    secondsInIt = untilStrike <= 0 && DistanceToCrowd(middle, crowd) < reach ? secondsInIt + seconds : 0;
    if (secondsInIt >= secondsToBite) StrikeWhoIsNear(middle, reach, secondsToOpen);
    const bool isOpen = untilStrike <= 0;
    constexpr float trembling = 0.07f, speed = 70;
    open->SetLocalPosition({trembling * std::sin(speed * secondsInIt), 0, 0});
    open->SetActive(isOpen);
    glow->SetActive(isOpen);
    shut->SetActive(!isOpen);
    restRing->Owner().SetActive(!isOpen);
    // With 4 seconds to open and 1 left, the ring is filled to 0.75.
    restRing->part = 1 - untilStrike / secondsToOpen;
}

std::vector<Object*> SnapsAtEnemies::Signs() const {
    return {glow.Get(), restRing ? &restRing->Owner() : nullptr};
}
