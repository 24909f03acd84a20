/*
 * Throws a thing from enemy to enemy, with a strike at each burst, until no throws or no enemies
 * are left. PassOn() starts every flight, including the last one home, by resetting `start` and
 * `age`, and Move() places the thing from these two alone.
 */
#include "battle/level/steered/TossedByEnemies.h"

#include "battle/actors/combat/Combat.h"
#include "battle/level/map/EnemiesNear.h"

void TossedByEnemies::OnStart() {
    Needs(body && mark, "a body and a mark");
    home = start = Owner().Position();
}

void TossedByEnemies::GoOff(glm::vec3) {
    isAway = true;
    left = holders;
    PassOn();
}

void TossedByEnemies::Play(float seconds) {
    age += seconds;
    // A holder who dies makes it fly on without a strike. `left` is still 0 for the last holder,
    // so his death sends it home as well.
    const bool bursts = IsHeld() && age >= secondsToFly + secondsToHold, hasHolderDied = !IsHeld() && left >= 0;
    if (bursts) Strike(Flat(Owner().Position()));
    if (bursts || hasHolderDied) {
        Sound();
        PassOn();
    }
    // After PassOn() it is either held or on its way home, so an unheld flight that is over has
    // ended at home.
    if (!IsHeld() && age >= secondsToFly) isAway = false;
    Move();
}

bool TossedByEnemies::IsHeld() const {
    return holder && !holder->isDie;
}

void TossedByEnemies::PassOn() {
    auto* next = left > 0 ? NextHolder() : nullptr;
    // With 5 holders, the first throw leaves 4 and the fifth leaves 0; the next call gives -1.
    left = next ? left - 1 : -1;
    holder = next;
    start = Owner().Position();
    age = 0;
}

/// The nearest enemy, but the same one only if he is alone.
Combat* TossedByEnemies::NextHolder() const {
    auto others = FightingEnemies();
    std::erase(others, holder.Get());
    auto* next = NearestOf(others, Owner().Position(), farthestThrow);
    return next || !IsHeld() ? next : &*holder;
}

void TossedByEnemies::Move() {
    constexpr float arc = 1.8f, swelling = 0.4f;
    // The goal is read anew in each frame, so the flight bends after a running holder.
    const glm::vec3 goal = IsHeld() ? Flat(holder->Owner().Position()) + glm::vec3(0, height, 0) : home;
    const float way = std::min(age / secondsToFly, 1.f);
    Owner().SetPosition(glm::mix(start, goal, way) + glm::vec3(0, arc * std::sin(way * glm::pi<float>()), 0));

    const bool isInHands = IsHeld() && way == 1;
    const float ripe = isInHands ? (age - secondsToFly) / secondsToHold : 0;
    body->SetLocalScale(glm::vec3(1 + swelling * ripe + 0.06f * ripe * std::sin(age * 50)));
    mark->SetActive(isInHands);
    mark->SetPosition(Flat(Owner().Position()));
}
