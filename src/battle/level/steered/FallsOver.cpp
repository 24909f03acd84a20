#include "battle/level/steered/FallsOver.h"

#include "battle/level/map/EnemiesNear.h"

void FallsOver::OnStart() {
    Needs(body && landing, "a body and a landing");
}

void FallsOver::AimAwayFrom(glm::vec3 hero) {
    constexpr float undecided = 0.3f;  // so that the landing doesn't flicker while the hero walks straight at him
    const float apart = Owner().Position().x - hero.x;
    if (std::abs(apart) > undecided) side = std::copysign(1.f, apart);
}

bool FallsOver::IsTouchedBy(glm::vec3 hero) const {
    const glm::vec3 place = Flat(Owner().Position());
    return end > 0 ? IsTouching(hero, place - glm::vec3(side * end, 0, 0)) : glm::distance(hero, place) < reach;
}

void FallsOver::Play(float seconds) {
    if (IsMoment(secondsToFall, seconds)) {
        Strike(Flat(Owner().Position()) + glm::vec3(side * length, 0, 0));
        ShakeCamera();
    }
    body->SetLocalRotation(FromAngles({0, side * degrees * Lean(), 0}));
    landing->SetActive(IsRested());
    landing->SetLocalScale({side, 1, 1});
}

/// Where the hero makes it fall on somebody. For a seesaw, that is the end from which he throws him off the other one.
std::optional<glm::vec3> FallsOver::PlaceToTouch() const {
    constexpr float width = 2.5f;  // of the ground on which it falls, from its middle
    const glm::vec3 place = Flat(Owner().Position());
    if (!IsRested()) return {};
    for (float to : {-1, 1})
        if ((end > 0 || to == side) && IsEnemyNear(place + glm::vec3(to * length, 0, 0), width))
            return place - glm::vec3(to * end, 0, 0);
    return {};
}

float FallsOver::Lean() const {
    const float lying = since - secondsToFall, standing = since - secondsToRest;
    if (lying < 0) return glm::pow(since / secondsToFall, 2.f);
    if (lying < secondsToLie) return 1 - 0.12f * std::abs(std::sin(lying * 12)) * std::max(1 - lying * 3, 0.f);
    if (standing < 0) return 1 - glm::smoothstep(secondsToFall + secondsToLie, secondsToRest, since);
    return -(0.04f + 0.16f * std::exp(-standing * 1.6f)) * std::sin(standing * 6);  // he wobbles
}
