/*
 * Catches the enemies on the circle when it goes off, and while they run gives them new goals away
 * from the hero at regular times. `caught` holds them from GoOff until the time is over, and `led`
 * is what leads them.
 */
#include "battle/level/steered/ScattersEnemies.h"

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/SectionData.h"
#include "engine/Engine.h"
#include "engine/base/Random.h"

void ScattersEnemies::OnStart() {
    Needs(handle && state, "a handle and a state");
}

void ScattersEnemies::GoOff(glm::vec3) {
    const glm::vec3 place = Flat(Owner().Position());
    caught.clear();
    for (auto* enemy : LedEnemies::WhoCanBeLed())
        if (glm::distance(Flat(enemy->Owner().Position()), place) < range) caught.emplace_back(enemy);
    Strike(place);
}

void ScattersEnemies::Play(float seconds) {
    constexpr float secondsBetweenTurns = 0.7f;
    handle->SetActive(IsRested());
    if (caught.empty()) return;
    // This also empties `caught`, so the following frames end at the check above.
    if (since >= secondsToRun) return InternalOnDeactivate();
    const auto turns = [&](float at) { return int(at / secondsBetweenTurns); };
    // Whole turns are compared before and after this frame: from 0.69 to 0.71 seconds the count
    // goes from 0 to 1, and they scatter. The first time, at 0, needs its own check.
    if (since == 0 || turns(since) != turns(since - seconds)) Scatter();
}

void ScattersEnemies::Scatter() {
    constexpr float far = 5, fromWall = 1.2f;
    constexpr int widest = 60;  // degrees from the way straight away from the hero
    const glm::vec3 hero = Flat(CurrentMap().Player()->Owner().Position());
    const Bounds& room = CurrentMap().GetCurrentSectionData()->bounds;
    for (auto& enemy : caught) {
        // The list isn't renewed during the run, so it may still hold someone who has died since.
        if (!enemy || enemy->isDie) continue;
        const glm::vec3 place = Flat(enemy->Owner().Position());
        const glm::vec3 away = place == hero ? glm::vec3(0, 0, 1) : Normalized(place - hero);
        // Even at 60 degrees to the side, the goal lies 2.5 units farther along the way from the
        // hero, before the walls limit it.
        const glm::vec3 goal = place + FromAngles({0, Engine::Random().Range(-widest, widest), 0}) * away * far;
        led.Lead(*enemy, Flat(glm::clamp(goal, room.Min() + fromWall, room.Max() - fromWall)), state);
    }
}

void ScattersEnemies::InternalOnDeactivate() {
    led.LetAllGo();
    caught.clear();
}
