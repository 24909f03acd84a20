#include "battle/level/steered/SnapsAtEnemies.h"

#include "engine/world/Object.h"

void SnapsAtEnemies::OnStart() {
    Needs(open && shut && glow, "an open and a shut look, and a glow");
}

void SnapsAtEnemies::Steer(glm::vec3, float) {
    StrikeWhoIsNear(Flat(Owner().Position()), reach, secondsToOpen);
    const bool isOpen = untilStrike <= 0;
    open->SetActive(isOpen);
    glow->SetActive(isOpen);
    shut->SetActive(!isOpen);
}
