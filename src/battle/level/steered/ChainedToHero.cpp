#include "battle/level/steered/ChainedToHero.h"

#include "engine/world/Object.h"

void ChainedToHero::Steer(glm::vec3 hero, float seconds) {
    const glm::vec3 last = Flat(Owner().Position());
    if (!isChained && glm::distance(last, hero) < length) {
        isChained = true;
        Sound();
        constexpr float firstSwing = 13;  // once round the hero, to show him what the ball does
        velocity = Normalized(glm::vec3(last.z - hero.z, 0, hero.x - last.x)) * firstSwing;
    }
    if (!isChained || seconds <= 0) return;

    constexpr float friction = 0.9f, slowest = 3, fastest = 16;
    glm::vec3 place = last + velocity * std::max(1 - friction * seconds, 0.f) * seconds;
    if (glm::distance(place, hero) > length) place = hero + Normalized(place - hero) * length;
    velocity = (place - last) / seconds;
    const glm::vec3 middle = Flat(Owner().Parent()->Position()), edge{room.x, 0, room.y};
    const glm::vec3 kept = glm::clamp(place, middle - edge, middle + edge);
    for (int axis : {0, 2})
        if (kept[axis] != place[axis]) velocity[axis] *= -0.8f;  // it rebounds from the walls
    place = kept;
    if (glm::length(velocity) > fastest) velocity = Normalized(velocity) * fastest;
    Owner().SetPosition(place);
    LayChain(hero, place);

    rest -= seconds;
    if (rest > 0 || glm::length(velocity) < slowest || !IsEnemyNear(place, reach)) return;
    rest = 0.3f;
    Strike(place);
}

void ChainedToHero::InternalOnDeactivate() {
    isChained = false;
}

void ChainedToHero::LayChain(glm::vec3 hero, glm::vec3 ball) {
    if (!chain) return;
    // What isn't stretched hangs through to the side, so that the chain is always seen.
    const glm::vec3 way = hero - ball, aside{way.z, 0, -way.x};
    const float slack = 0.5f * std::sqrt(std::max(length * length - glm::dot(way, way), 0.f));
    auto& links = chain->Children();
    for (std::size_t i = 0; i < links.size(); ++i) {
        const float part = float(i) / float(links.size());
        links[i]->SetPosition(glm::mix(hero, ball, part) +
                              Normalized(aside) * slack * std::sin(part * glm::pi<float>()));
    }
}
