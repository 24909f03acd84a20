/*
 * While `since` is below `secondsAwake`, chases one enemy after another, with a pause after each
 * strike; afterwards runs home. Only `awake` moves, and the owner's own place serves as home
 * throughout.
 */
#include "battle/level/steered/HuntsEnemies.h"

#include "battle/actors/combat/Combat.h"
#include "battle/level/map/EnemiesNear.h"

static constexpr float touch = 1.2f;  // from its middle to whom it strikes

void HuntsEnemies::OnStart() {
    Needs(asleep && awake, "an animal that is asleep, and one that is awake");
}

void HuntsEnemies::Play(float seconds) {
    const glm::vec3 home = Flat(Owner().Position());
    if (since >= secondsAwake) {
        Run(home, seconds);
    } else if (untilStrike <= 0) {
        if (!prey || prey->isDie) prey = NextPrey();
        if (prey) Run(Flat(prey->Owner().Position()), seconds);
        if (prey && glm::distance(Flat(awake->Position()), Flat(prey->Owner().Position())) < touch) {
            Strike(Flat(awake->Position()));
            untilStrike = pause;
            prey = NextPrey();
        }
    }
    // Comparing places exactly works because Run sets the goal itself, without a leap, once no
    // more than a step is left.
    const bool isAsleep = since >= secondsAwake && Flat(awake->Position()) == home;
    asleep->SetActive(isAsleep);
    awake->SetActive(!isAsleep);
}

Combat* HuntsEnemies::NextPrey() const {
    auto enemies = FightingEnemies();
    // The last prey is left out only if somebody else remains; a single enemy is struck again and
    // again.
    if (enemies.size() > 1) std::erase(enemies, prey.Get());
    return NearestOf(enemies, awake->Position());
}

void HuntsEnemies::Run(glm::vec3 goal, float seconds) {
    constexpr float height = 0.5f, lengthOfLeap = 2;
    const glm::vec3 place = Flat(awake->Position()), way = goal - place;
    const float left = glm::length(way), step = speed * seconds;
    // How far it is through the present leap, from 0 to 1. At speed 8 and 2 units a leap, it makes
    // four leaps a second, highest at 0.5.
    const float part = glm::fract(since * speed / lengthOfLeap);
    // Taking the goal when a step reaches it prevents overshooting, and a division by zero when it
    // is already there.
    const glm::vec3 next = left <= step ? goal : place + way / left * step;
    awake->SetPosition(next + glm::vec3(0, left <= step ? 0 : height * 4 * part * (1 - part), 0));
}
