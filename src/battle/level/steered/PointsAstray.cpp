#include "battle/level/steered/PointsAstray.h"

#include <algorithm>

#include "battle/actors/enemies/Enemy.h"
#include "engine/base/Error.h"
#include "engine/world/Object.h"

void PointsAstray::Steer(glm::vec3 hero, float seconds) {
    if (!arm || !arrow || !light) throw Error("a signpost needs its arm, its arrow and the light on it");
    constexpr float anywhere = 1000, haste = 7;
    const glm::vec3 place = Flat(Owner().Position());
    const bool isReady = since >= secondsToMarch + secondsToRest && IsEnemyNear(place, anywhere);
    since += seconds;
    rest -= seconds;
    if (!std::exchange(isShown, true) || (isReady && glm::distance(hero, place) < reach)) Turn(hero);
    angle = glm::mix(angle, side * 90, std::min(seconds * haste, 1.f));
    const float beckons = isReady ? 7 * std::sin(since * 9) : 0;
    arm->SetLocalRotation(FromAngles({0, angle + beckons, 0}));
    light->SetActive(since < secondsToMarch);
    if (since < secondsToMarch)
        March();
    else
        LetAllGo();
    if (tram) RunTram(seconds);
}

void PointsAstray::Turn(glm::vec3 hero) {
    since = 0;
    side = tram ? std::copysign(1.f, tram->Position().x - arrow->Position().x)
                : std::copysign(1.f, Owner().Position().x - hero.x);
    angle = side * (90 - 450);  // it spins once more before it comes to rest
    arrow->SetLocalScale({side, 1, 1});
    Sound();
}

/// Everybody steps onto the arrow beside him, and keeps his distance from the one ahead.
void PointsAstray::March() {
    constexpr float step = 2, gap = 1.15f, atEnd = 1.1f;
    const glm::vec3 middle = Flat(arrow->Position());
    const auto along = [&](const Enemy* enemy) { return (enemy->Owner().Position().x - middle.x) * side; };
    auto file = Fighting();
    std::ranges::sort(file, std::greater(), along);
    float free = length;
    for (auto* enemy : file) {
        const float next = std::clamp(along(enemy) + step, -length, std::max(free, -length));
        Lead(*enemy, middle + glm::vec3(side * next, 0, 0), state);
        free = std::min(free, along(enemy)) - gap;
    }
    const glm::vec3 end = middle + glm::vec3(side * length, 0, 0);
    if (tram || rest > 0 || !IsEnemyNear(end, atEnd)) return;
    rest = 0.3f;
    Strike(end);
}

void PointsAstray::RunTram(float seconds) {
    constexpr float touch = 1.8f;
    const glm::vec3 middle = Flat(arrow->Position());
    const float from = (tram->Position().x - middle.x) * side;
    const bool runs = since >= secondsToTram && since < secondsToMarch && from > -length;
    if (tramLight) tramLight->SetActive(since < secondsToMarch);
    if (!runs) return;
    const glm::vec3 place = middle + glm::vec3(side * std::max(from - speedOfTram * seconds, -length), 0, 0);
    tram->SetPosition(place);
    if (rest > 0 || !IsEnemyNear(place, touch)) return;
    rest = 0.1f;
    Strike(place);
}

void PointsAstray::InternalOnDeactivate() {
    LeadsEnemies::InternalOnDeactivate();
    if (light) light->SetActive(false);
}
