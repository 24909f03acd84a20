#include "battle/level/steered/ChainedToHero.h"

#include "engine/world/Object.h"

void ChainedToHero::Steer(glm::vec3 hero, float seconds) {
    const glm::vec3 last = Flat(Owner().Position());
    if (!isChained && glm::distance(last, hero) < reach) {
        isChained = true;
        Sound();
    }
    if (chain) chain->SetActive(isChained);
    if (!isChained || seconds <= 0) return;

    constexpr float friction = 1.4f, slowest = 3, fastest = 16;
    glm::vec3 place = last + velocity * std::max(1 - friction * seconds, 0.f) * seconds;
    if (glm::distance(place, hero) > length) place = hero + Normalized(place - hero) * length;
    const glm::vec3 middle = Flat(Owner().Parent()->Position()), edge{room.x, 0, room.y};
    place = glm::clamp(place, middle - edge, middle + edge);
    velocity = (place - last) / seconds;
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
    if (chain) chain->SetActive(false);
}

void ChainedToHero::LayChain(glm::vec3 hero, glm::vec3 ball) {
    if (!chain) return;
    auto& links = chain->Children();
    for (std::size_t i = 0; i < links.size(); ++i)
        links[i]->SetPosition(glm::mix(hero, ball, float(i + 1) / float(links.size() + 1)));
}
