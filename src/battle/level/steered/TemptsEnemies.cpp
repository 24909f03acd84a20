#include "battle/level/steered/TemptsEnemies.h"

#include <algorithm>

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAnimationController.h"
#include "engine/base/Error.h"
#include "engine/base/Random.h"
#include "engine/world/Object.h"

void TemptsEnemies::Steer(glm::vec3 hero, float seconds) {
    if (!cake || !mess) throw Error("whoever tempts enemies needs a cake, and what is left of it");
    const glm::vec3 place = Flat(Owner().Position());
    since += seconds;
    const bool isServed = since >= secondsToBake;
    served = isServed ? served + seconds : 0;
    const bool goesOff =
        isServed && IsEnemyNear(place, table + 1) && (IsTouching(hero, place, reach) || ShowsItselfNow());
    if (goesOff) {
        isShown = true;
        since = 0;
        Strike(place);
    }
    if (isServed || since < secondsBlind) Invite();
    for (auto& guest : guests) {
        if (!guest.enemy || guest.enemy->isDie) continue;
        if (since < secondsBlind)
            Stumble(guest, seconds);
        else if (isServed && (guest.ate < secondsToEat || !isShown))
            Feed(guest, seconds);
        else
            LetGo(*guest.enemy);
    }
    if (!isServed && since >= secondsBlind) guests.clear();
    const float risen = std::min(served * 3, 1.f), wobble = 0.03f * std::sin(served * 14);
    cake->SetActive(served > 0);
    mess->SetActive(served == 0);
    cake->SetLocalScale(glm::vec3(risen * (1 + wobble), risen * (1 - wobble), 1));
}

std::optional<glm::vec3> TemptsEnemies::PlaceToTouch() const {
    const glm::vec3 place = Flat(Owner().Position());
    if (since < secondsToBake || !IsEnemyNear(place, table + 1)) return {};
    return place;
}

void TemptsEnemies::Invite() {
    for (auto* enemy : Fighting())
        if (std::ranges::none_of(guests, [&](auto& guest) { return guest.enemy.Get() == enemy; }))
            guests.push_back({enemy});
}

void TemptsEnemies::Feed(Guest& guest, float seconds) {
    constexpr float near = 0.8f, secondsToBite = 0.7f;
    auto& body = guest.enemy->Owner();
    const glm::vec3 middle = Flat(Owner().Position()), apart = Flat(body.Position()) - middle;
    const glm::vec3 side = apart == glm::vec3(0) ? glm::vec3(0, 0, 1) : Normalized(apart);
    Lead(*guest.enemy, middle + side * table);
    guest.ate += seconds;
    guest.rest -= seconds;
    if (glm::length(apart) > table + near) return;
    body.SetRotation(LookAlong(-side));
    if (guest.rest > 0) return;
    guest.rest = secondsToBite;
    if (auto* animation = body.Find<EnemyAnimationController>()) animation->Attack();
}

void TemptsEnemies::Stumble(Guest& guest, float seconds) {
    guest.rest -= seconds;
    if (guest.rest <= 0 || guest.goal == glm::vec3(0)) {
        auto& random = Engine::Random();
        guest.rest = random.Range(0.4f, 0.9f);
        guest.goal = Flat(guest.enemy->Owner().Position()) +
                     FromAngles({0, random.Range(0.f, 360.f), 0}) * glm::vec3(0, 0, 2.5f);
    }
    Lead(*guest.enemy, guest.goal, blind);
}
