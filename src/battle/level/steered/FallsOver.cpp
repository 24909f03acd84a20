#include "battle/level/steered/FallsOver.h"

#include "battle/actors/combat/Combat.h"
#include "core/events/BattleEvents.h"
#include "engine/base/Error.h"
#include "engine/world/Object.h"

void FallsOver::Steer(glm::vec3 hero, float seconds) {
    if (!body || !landing) throw Error("what falls over needs a body and a landing");
    const glm::vec3 place = Flat(Owner().Position());
    const bool isStanding = IsStanding();
    constexpr float undecided = 0.3f;  // so that the mark doesn't flicker while the hero walks straight at him
    if (isStanding && std::abs(hero.x - place.x) > undecided) side = hero.x < place.x ? 1 : -1;
    if (isStanding && IsTouched(hero, place)) {
        isShown = true;
        age = 0;
    } else if (ShowsItselfNow()) {
        isShown = true;
        auto* enemy = NearestEnemy(place, 8);
        if (enemy) side = enemy->Owner().Position().x < place.x ? -1 : 1;
        age = 0;
    }
    const bool wasFalling = age < secondsToFall;
    age += seconds;
    if (wasFalling && age >= secondsToFall) {
        Strike(place + glm::vec3(side * length, 0, 0));
        BattleEvents().CameraShake.Publish(CamShakeType::Default);
    }
    body->SetLocalRotation(FromAngles({0, side * degrees * Lean(), 0}));
    landing->SetActive(isStanding);
    landing->SetLocalScale({side, 1, 1});
}

bool FallsOver::IsTouched(glm::vec3 hero, glm::vec3 place) const {
    if (end > 0) return IsTouching(hero, place - glm::vec3(side * end, 0, 0), reach);
    return glm::distance(hero, place) < reach;
}

/// Where the hero makes it fall on somebody. For a seesaw, that is the end from which he throws him off the other one.
std::optional<glm::vec3> FallsOver::PlaceToTouch() const {
    constexpr float width = 2.5f;  // of the ground on which it falls, from its middle
    const glm::vec3 place = Flat(Owner().Position());
    if (!IsStanding()) return {};
    for (float to : {-1, 1})
        if ((end > 0 || to == side) && IsEnemyNear(place + glm::vec3(to * length, 0, 0), width))
            return place - glm::vec3(to * end, 0, 0);
    return {};
}

float FallsOver::Lean() const {
    if (age < secondsToFall) return glm::pow(age / secondsToFall, 2.f);
    const float lying = age - secondsToFall, rising = lying - secondsToLie;
    if (rising < 0) return 1 - 0.12f * std::abs(std::sin(lying * 12)) * std::max(1 - lying * 3, 0.f);
    if (rising < secondsToRise) return 1 - glm::smoothstep(0.f, secondsToRise, rising);
    const float standing = rising - secondsToRise;
    return -(0.04f + 0.16f * std::exp(-standing * 1.6f)) * std::sin(standing * 6);
}
