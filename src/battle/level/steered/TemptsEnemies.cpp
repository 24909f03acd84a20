/*
 * Leads enemies to a cake to eat, and after a touch makes them stumble until their blindness is
 * over. Play() picks the phase from `since`: blind first, then nobody is led, then rested with
 * guests invited anew. `guests` remembers who has come and what he is doing, while `led` does the
 * actual steering.
 */
#include "battle/level/steered/TemptsEnemies.h"

#include <algorithm>

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAnimationController.h"
#include "engine/base/Random.h"

void TemptsEnemies::OnStart() {
    Needs(cake && ribbon && mess, "a cake with a ribbon, and the mess that is left of it");
    // ShowCake() counts from the end of the rest, so this start value lets the first cake grow
    // from nothing too.
    since = secondsToRest;  // the first cake has just been served
}

void TemptsEnemies::Play(float seconds) {
    const bool areBlind = since < secondsBlind;
    if (IsRested()) {
        Invite();
    } else if (!areBlind) {
        // Forgetting the guests here lets those who had eaten their fill come to the next cake.
        guests.clear();
        led.LetAllGo();
    }
    for (auto& guest : guests) {
        if (!guest.enemy || guest.enemy->isDie) continue;
        // Blindness is checked before hunger, so it also takes hold of guests who had eaten enough
        // and were let go.
        if (areBlind)
            Stumble(guest, seconds);
        else if (guest.ate < secondsToEat)
            Feed(guest, seconds);
        else
            led.LetGo(*guest.enemy);
    }
    ShowCake();
}

void TemptsEnemies::ShowCake() const {
    const float served = since - secondsToRest;  // seconds
    const float risen = std::clamp(served * 3, 0.f, 1.f), wobble = 0.03f * std::sin(served * 14);
    cake->SetActive(IsRested());
    mess->SetActive(!IsRested());
    cake->SetLocalScale(glm::vec3(risen * (1 + wobble), risen * (1 - wobble), 1));
}

void TemptsEnemies::Invite() {
    for (auto* enemy : LedEnemies::WhoCanBeLed())
        if (std::ranges::find(fullKinds, enemy->BaseName) == fullKinds.end() &&
            std::ranges::none_of(guests, [&](auto& guest) { return guest.enemy.Get() == enemy; }))
            guests.push_back({enemy});
}

void TemptsEnemies::Feed(Guest& guest, float seconds) {
    constexpr float near = 0.8f, secondsToBite = 0.7f;
    auto& body = guest.enemy->Owner();
    const glm::vec3 middle = Flat(Owner().Position()), apart = Flat(body.Position()) - middle;
    // An enemy exactly in the middle has no direction to normalize, so he gets a fixed one.
    const glm::vec3 side = apart == glm::vec3(0) ? glm::vec3(0, 0, 1) : Normalized(apart);
    led.Lead(*guest.enemy, middle + side * table);
    // The walk counts as eating time, too.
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
    led.Lead(*guest.enemy, guest.goal, blind);
}
