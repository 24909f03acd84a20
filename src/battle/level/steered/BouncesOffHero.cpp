#include "battle/level/steered/BouncesOffHero.h"

#include "engine/world/Object.h"

void BouncesOffHero::Steer(glm::vec3 hero, float seconds) {
    const glm::vec3 place = Flat(Owner().Position());
    if (arrow) arrow->SetActive(left <= 0);
    if (left > 0) return Slide(place, hero, seconds);
    waited += seconds;
    TakeAim(place, hero);
}

void BouncesOffHero::TakeAim(glm::vec3 place, glm::vec3 hero) {
    constexpr float anywhere = 1000;
    if (place == hero) return;
    way = Normalized(hero - place);
    if (arrow) arrow->SetRotation(LookAlong(way));
    if (waited < pause || !IsEnemyNear(place, anywhere)) return;
    left = glm::distance(place, hero);
    waited = 0;
    Sound();
}

void BouncesOffHero::Slide(glm::vec3 place, glm::vec3 hero, float seconds) {
    const float size = Owner().Local().scale.x;
    place += way * speed * seconds;
    left -= speed * seconds;
    if (const glm::vec3 away = place - hero; glm::length(away) < reach * size && glm::dot(away, way) < 0) {
        way = Normalized(away);
        left = wayBack;
        Sound();
    }
    KeepInRoom(place);
    Owner().SetPosition(place);

    constexpr float secondsBetweenStrikes = 0.2f;
    sinceStrike += seconds;
    if (sinceStrike < secondsBetweenStrikes || !IsEnemyNear(place, reach * size)) return;
    sinceStrike = 0;
    Strike(place, size);
}

void BouncesOffHero::KeepInRoom(glm::vec3& place) {
    const glm::vec3 middle = Flat(Owner().Parent()->Position()), edge = EdgeOfRoom(room, reach);
    const glm::vec3 inside = glm::clamp(place, middle - edge, middle + edge);
    for (int axis : {0, 2})
        if (inside[axis] != place[axis]) way[axis] = std::copysign(way[axis], inside[axis] - place[axis]);
    place = inside;
}
