#include "battle/level/steered/PushedByHero.h"

#include "engine/world/Object.h"

void PushedByHero::OnStart() {
    home = Owner().Local().position;
}

void PushedByHero::Steer(glm::vec3 hero, float seconds) {
    constexpr float slowest = 1.5f;  // at which it still hurts
    const float size = Owner().Local().scale.x, touch = reach * size;
    glm::vec3 place = Flat(Owner().Position());
    if (firstPush != glm::vec2(0)) {
        Sound();
        velocity = {firstPush.x, 0, firstPush.y};
        firstPush = {};
        strikesOnce = true;
    }
    const glm::vec3 touched = place + glm::vec3(std::clamp(hero.x - place.x, -width, width), 0, 0);
    if (const float apart = glm::distance(touched, hero); apart < touch) {
        const glm::vec3 away = apart == 0 ? glm::vec3(0, 0, 1) : (touched - hero) / apart;
        place += away * (touch - apart);
        if (glm::length(velocity) < slowest) Sound();
        velocity = away * speed;
        strikesOnce = false;
        rest = std::min(rest, 0.25f);
    }
    const glm::vec3 fromHome = place - home - Flat(Owner().Parent()->Position());
    velocity -= fromHome * pull * seconds;
    if (pull > 0) Lean(fromHome);
    velocity.z -= slope * seconds;
    place += velocity * seconds;
    velocity *= std::max(1 - friction * seconds, 0.f);
    KeepInRoom(place);
    Owner().SetPosition(place);
    Roll(seconds);
    if (arrow && place != hero) arrow->SetRotation(LookAlong(place - hero));

    rest -= seconds;
    if (rest > 0 || glm::length(velocity) < slowest) return;
    for (float along = -width; along <= width; along += touch) {
        const glm::vec3 part = place + glm::vec3(along, 0, 0);
        if (!IsEnemyNear(part, touch)) continue;
        rest = strikesOnce ? 5 : 0.25f;
        Strike(part, size);
    }
}

void PushedByHero::Roll(float seconds) {
    if (!ball) return;
    if (width > 0) {
        rolled = std::fmod(rolled + velocity.z * seconds * degreesPerUnit, 360.f);
        return ball->SetLocalRotation(FromAngles({rolled, 0, 0}));
    }
    rolled = std::fmod(rolled + std::copysign(glm::length(velocity), velocity.x) * seconds * degreesPerUnit, 360.f);
    ball->SetLocalRotation(FromAngles({0, rolled, 0}));
}

void PushedByHero::Lean(glm::vec3 fromHome) {
    constexpr float lengthOfChain = 9;
    if (body) body->SetRotation(LookAlong({-fromHome.x, lengthOfChain, 0}));
}

void PushedByHero::KeepInRoom(glm::vec3& place) {
    const glm::vec3 middle = Flat(Owner().Parent()->Position()), edge = EdgeOfRoom(room, reach);
    for (int axis : {0, 2}) {
        const float out = place[axis] - middle[axis];
        if (std::abs(out) <= edge[axis]) continue;
        place[axis] = middle[axis] + std::copysign(edge[axis], out);
        velocity[axis] = -std::copysign(velocity[axis], out);
        if (axis == 2 && out < 0 && slope > 0) velocity.z = 0;  // it comes to rest at the foot of its slope
    }
}
