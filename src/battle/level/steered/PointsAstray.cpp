#include "battle/level/steered/PointsAstray.h"

#include <algorithm>

#include "battle/actors/enemies/Enemy.h"

void PointsAstray::OnStart() {
    Needs(arm && arrow && light && !tram == !tramLight, "an arm, an arrow and a light, and a tram its own light");
}

/// He has to run into the post itself.
bool PointsAstray::IsTouchedBy(glm::vec3 hero) const {
    return glm::distance(hero, Handle()) < reach;
}

void PointsAstray::GoOff(glm::vec3 hero) {
    side = std::copysign(1.f, tram ? tram->Position().x - arrow->Position().x : Owner().Position().x - hero.x);
    angle = side * (90 - 450);  // it spins once more before it comes to rest
    arrow->SetLocalScale({side, 1, 1});
}

void PointsAstray::Play(float seconds) {
    constexpr float haste = 7;
    const bool isMarching = since < secondsToMarch;
    angle = glm::mix(angle, side * 90, std::min(seconds * haste, 1.f));
    const float beckons = IsReady() ? 7 * std::sin(since * 9) : 0;
    arm->SetLocalRotation(FromAngles({0, angle + beckons, 0}));
    light->SetActive(isMarching);
    if (tram) tramLight->SetActive(isMarching);
    if (!isMarching) return file.LetAllGo();
    March();
    if (tram)
        RunTram(seconds);
    else
        StrikeWhoIsNear(Flat(arrow->Position()) + glm::vec3(side * length, 0, 0), 1.1f, 0.3f);
}

/// Everybody steps onto the arrow beside him, and keeps his distance from the one ahead.
void PointsAstray::March() {
    constexpr float step = 2, gap = 1.15f;
    const glm::vec3 middle = Flat(arrow->Position());
    const auto along = [&](const Enemy* enemy) { return (enemy->Owner().Position().x - middle.x) * side; };
    auto enemies = LedEnemies::WhoCanBeLed();
    std::ranges::sort(enemies, std::greater(), along);
    float free = length;
    for (auto* enemy : enemies) {
        const float next = std::clamp(along(enemy) + step, -length, std::max(free, -length));
        file.Lead(*enemy, middle + glm::vec3(side * next, 0, 0), state);
        free = std::min(free, along(enemy)) - gap;
    }
}

/// It comes from the end to which the arrow points, and waits at the other one until it is called again.
void PointsAstray::RunTram(float seconds) {
    const glm::vec3 middle = Flat(arrow->Position());
    const float from = (tram->Position().x - middle.x) * side;
    if (since < secondsToTram || from <= -length) return;
    tram->SetPosition(middle + glm::vec3(side * std::max(from - speedOfTram * seconds, -length), 0, 0));
    StrikeWhoIsNear(tram->Position(), 1.8f, 0.1f);
}

void PointsAstray::InternalOnDeactivate() {
    file.LetAllGo();
    for (auto& each : {light, tramLight})
        if (each) each->SetActive(false);
}
