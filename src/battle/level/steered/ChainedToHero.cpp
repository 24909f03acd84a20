/*
 * Waits until the hero is within the chain's length, then moves the ball by its own velocity and
 * the pull of the chain. Steer calls Drag before LayChain, so that the links lie between the hero
 * and the ball's new place.
 */
#include "battle/level/steered/ChainedToHero.h"

#include "engine/world/Object.h"

void ChainedToHero::OnStart() {
    Needs(bool(chain), "a chain");
}

void ChainedToHero::Steer(glm::vec3 hero, float seconds) {
    if (!isChained && glm::distance(Flat(Owner().Position()), hero) < length) Close(hero);
    if (call) call->SetActive(!isChained);
    // Drag divides by the seconds, so a step without time must end here.
    if (!isChained || seconds <= 0) return;
    Drag(hero, seconds);
    LayChain(hero);
    constexpr float slowest = 3;  // at which it still hurts
    if (glm::length(velocity) >= slowest) StrikeWhoIsNear(Owner().Position(), reach, 0.3f);
}

void ChainedToHero::Close(glm::vec3 hero) {
    constexpr float firstSwing = 13;  // once round the hero, to show him what the ball does
    const glm::vec3 apart = Flat(Owner().Position()) - hero;
    // At a right angle to the chain, so that the ball starts to circle instead of pulling on it.
    velocity = Normalized(glm::vec3(apart.z, 0, -apart.x)) * firstSwing;
    isChained = true;
    Sound();
}

void ChainedToHero::Drag(glm::vec3 hero, float seconds) {
    constexpr float friction = 0.9f, fastest = 16, keptByRebound = 0.8f;
    const glm::vec3 last = Flat(Owner().Position());
    glm::vec3 place = last + velocity * std::max(1 - friction * seconds, 0.f) * seconds;
    if (glm::distance(place, hero) > length) place = hero + Normalized(place - hero) * length;
    // Taken from the way really covered, so the pull of the chain changes speed and direction:
    // this is how the hero swings the ball.
    velocity = (place - last) / seconds;
    if (Rebound(place, velocity)) velocity *= keptByRebound;
    if (glm::length(velocity) > fastest) velocity = Normalized(velocity) * fastest;
    Owner().SetPosition(place);
}

/// What isn't stretched hangs through to the side, so that the chain is always seen.
void ChainedToHero::LayChain(glm::vec3 hero) const {
    const glm::vec3 ball = Flat(Owner().Position()), way = hero - ball, aside = Normalized({way.z, 0, -way.x});
    // With a length of 2.8, the chain hangs aside by 1.4 if the ball is at the hero, by 0.98 at a
    // distance of 2, and not at all when stretched.
    const float slack = 0.5f * std::sqrt(std::max(length * length - glm::dot(way, way), 0.f));
    const auto& links = chain->Children();
    for (std::size_t i = 0; i < links.size(); ++i) {
        const float part = float(i) / float(links.size());
        links[i]->SetPosition(glm::mix(hero, ball, part) + aside * slack * std::sin(part * glm::pi<float>()));
    }
}
