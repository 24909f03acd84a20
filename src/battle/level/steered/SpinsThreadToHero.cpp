/*
 * Lays one straight line from the loose end through the ball to the hero, and strikes each
 * fighting enemy who is near it. Whoever is caught goes on a list with a timer, and can't be
 * caught again until it has run out.
 */
#include "battle/level/steered/SpinsThreadToHero.h"

#include <algorithm>

#include "battle/actors/combat/Combat.h"
#include "battle/level/map/EnemiesNear.h"
#include "engine/world/Object.h"

static void Lay(Object& thread, glm::vec3 start, glm::vec3 end) {
    thread.SetActive(true);
    thread.SetRotation(LookAlong(end - start));
    const auto& pieces = thread.Children();
    // Pieces sit in the middle of equal parts: with 4 of them, at 1/8, 3/8, 5/8 and 7/8 of the
    // way.
    for (std::size_t i = 0; i < pieces.size(); ++i)
        pieces[i]->SetPosition(glm::mix(start, end, (float(i) + 0.5f) / float(pieces.size())));
}

void SpinsThreadToHero::OnStart() {
    Needs(thread && looseEnd && ball && clew, "a thread, its loose end, a ball and a clew");
}

void SpinsThreadToHero::Steer(glm::vec3 hero, float seconds) {
    constexpr float degreesPerUnit = 60;
    const glm::vec3 middle = Flat(Owner().Position()), way = hero - middle;
    // Right on the middle there is no direction, and the next line would divide by 0.
    if (way == glm::vec3(0)) return;
    // Dividing by this length puts the end on an oval with the half axes `room`. A hero 2 units to
    // the side gives 2 / 3.9, so the end lies 3.9 units to the other side.
    const glm::vec3 end = middle - way / glm::length(glm::vec2(way.x, way.z) / room);
    Lay(*thread, middle, hero);
    Lay(*looseEnd, middle, end);
    clew->SetPosition({end.x, clew->Position().y, end.z});
    ball->SetLocalRotation(FromAngles({0, glm::length(way) * degreesPerUnit, 0}));
    for (auto& each : caught) each.rest -= seconds;
    // Done before Catch(), so that an enemy whose time is up can be caught in this same frame.
    std::erase_if(caught, [](auto& each) { return each.rest <= 0 || !each.enemy; });
    Catch(end, hero);
}

void SpinsThreadToHero::Catch(glm::vec3 start, glm::vec3 end) {
    for (auto* enemy : FightingEnemies()) {
        const glm::vec3 place = Flat(enemy->Owner().Position());
        if (glm::distance(place, NearestOnLine(place, start, end)) >= reach) continue;
        if (std::ranges::any_of(caught, [&](auto& each) { return each.enemy.Get() == enemy; })) continue;
        caught.push_back({enemy, secondsToEscape});
        Sound();
        Strike(place);
    }
}

void SpinsThreadToHero::InternalOnDeactivate() {
    if (thread) thread->SetActive(false);
}
