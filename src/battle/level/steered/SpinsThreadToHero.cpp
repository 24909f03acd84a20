#include "battle/level/steered/SpinsThreadToHero.h"

#include <algorithm>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/Combat.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/base/Error.h"
#include "engine/world/Object.h"

namespace {

void Lay(Object& thread, glm::vec3 start, glm::vec3 end) {
    thread.SetActive(true);
    thread.SetRotation(LookAlong(end - start));
    auto& pieces = thread.Children();
    for (std::size_t i = 0; i < pieces.size(); ++i)
        pieces[i]->SetPosition(glm::mix(start, end, (float(i) + 0.5f) / float(pieces.size())));
}

}  // namespace

void SpinsThreadToHero::Steer(glm::vec3 hero, float seconds) {
    if (!thread || !looseEnd || !ball || !clew)
        throw Error("whoever spins needs two balls, a thread and its loose end");
    const glm::vec3 middle = Flat(Owner().Position()), way = hero - middle;
    if (way == glm::vec3(0)) return;
    const glm::vec3 end = middle - way / glm::length(glm::vec2(way.x, way.z) / room);
    Lay(*thread, middle, hero);
    Lay(*looseEnd, middle, end);
    clew->SetPosition({end.x, clew->Position().y, end.z});
    constexpr float degreesPerUnit = 60;
    ball->SetLocalRotation(FromAngles({0, glm::length(way) * degreesPerUnit, 0}));

    for (auto& each : caught) each.rest -= seconds;
    std::erase_if(caught, [](auto& each) { return each.rest <= 0 || !each.enemy; });
    while (auto* enemy = NextBetween(end, hero)) {
        caught.push_back({enemy, secondsToEscape});
        Sound();
        Strike(Flat(enemy->Owner().Position()));
    }
}

/// An enemy whom the thread can catch there. Null if there is none.
Combat* SpinsThreadToHero::NextBetween(glm::vec3 start, glm::vec3 end) const {
    const glm::vec3 way = end - start;
    for (auto* enemy : CurrentMap().GetEnemies(BattleSide::Enemy())) {
        if (enemy->isDie || !enemy->Enabled()) continue;
        if (std::ranges::any_of(caught, [&](auto& each) { return each.enemy.Get() == enemy; })) continue;
        const glm::vec3 place = Flat(enemy->Owner().Position());
        const float part = std::clamp(glm::dot(place - start, way) / glm::dot(way, way), 0.f, 1.f);
        if (glm::distance(place, start + way * part) < reach) return enemy;
    }
    return nullptr;
}

void SpinsThreadToHero::InternalOnDeactivate() {
    if (thread) thread->SetActive(false);
}
