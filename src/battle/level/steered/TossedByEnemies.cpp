#include "battle/level/steered/TossedByEnemies.h"

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/Combat.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/base/Error.h"
#include "engine/world/Object.h"

void TossedByEnemies::OnStart() {
    if (!body || !shine || !mark) throw Error("what the enemies toss needs all its parts");
    home = start = Owner().Position();
}

void TossedByEnemies::Steer(glm::vec3 hero, float seconds) {
    age += seconds;
    const bool isReady = IsReady();
    if (isReady && (ShowsItselfNow() || IsTouching(hero, Flat(home), reach))) {
        isShown = true;
        left = holders;
        isAway = true;
        PassOn();
    } else if (IsHeld() && age >= secondsToFly + secondsToHold) {
        Strike(Flat(Owner().Position()));
        PassOn();
    } else if (isAway && !IsHeld() && left > 0) {
        PassOn();  // its holder has died
    } else if (isAway && !IsHeld() && age >= secondsToFly) {
        isAway = false;
    }
    shine->SetActive(isReady && !isAway);
    Move();
}

std::optional<glm::vec3> TossedByEnemies::PlaceToTouch() const {
    if (!IsReady()) return {};
    return Flat(home);
}

bool TossedByEnemies::IsHeld() const {
    return holder && !holder->isDie;
}

void TossedByEnemies::PassOn() {
    auto* next = left > 0 ? NextHolder() : nullptr;
    left = next ? left - 1 : 0;
    holder = next;
    start = Owner().Position();
    age = 0;
    Sound();
}

/// The nearest enemy, but the same one only if he is alone.
Combat* TossedByEnemies::NextHolder() const {
    Combat* next = nullptr;
    float least = farthestThrow;
    for (auto* enemy : CurrentMap().GetEnemies(BattleSide::Enemy())) {
        const float distance = glm::distance(Flat(enemy->Owner().Position()), Flat(Owner().Position()));
        if (enemy == holder || enemy->isDie || !enemy->Enabled() || distance >= least) continue;
        next = enemy;
        least = distance;
    }
    return next || !IsHeld() ? next : &*holder;
}

void TossedByEnemies::Move() {
    constexpr float arc = 1.8f, swelling = 0.4f;
    const glm::vec3 goal = IsHeld() ? Flat(holder->Owner().Position()) + glm::vec3(0, height, 0) : home;
    const float way = std::min(age / secondsToFly, 1.f);
    Owner().SetPosition(glm::mix(start, goal, way) + glm::vec3(0, arc * std::sin(way * glm::pi<float>()), 0));

    const bool isInHands = IsHeld() && way == 1;
    const float ripe = isInHands ? (age - secondsToFly) / secondsToHold : 0;
    body->SetLocalScale(glm::vec3(1 + swelling * ripe + 0.06f * ripe * std::sin(age * 50)));
    mark->SetActive(isInHands);
    mark->SetPosition(Flat(Owner().Position()));
}
