/*
 * Hops towards the point opposite the hero, and strikes on landing. The goal is chosen only while
 * `age` is 0, so a hop under way ignores his further steps.
 */
#include "battle/level/steered/CopiesHero.h"

#include "engine/world/Object.h"

void CopiesHero::Steer(glm::vec3 hero, float passed) {
    const glm::vec3 middle = Flat(Owner().Parent()->Position()), away = middle - hero;
    if (pointer && away != glm::vec3(0)) pointer->SetRotation(LookAlong(away));
    if (age == 0) {
        constexpr float shortest = 0.7f, nearest = 1.8f;  // so that he never stands on the hero
        // A hero 5 from the middle gives 3.3 on the other side; one at 1 gives 1.8 instead of
        // 0.66.
        const glm::vec3 opposite = middle + Normalized(away) * std::max(glm::length(away) * share, nearest);
        from = Flat(Owner().Position());
        if (glm::distance(from, opposite) < shortest) return;
        to = from + Normalized(opposite - from) * std::min(glm::distance(from, opposite), longest);
    }
    age += passed;
    const float part = std::min(age / seconds, 1.f);
    Owner().SetPosition(glm::mix(from, to, part));
    // A parabola: 0 at both ends, and the full `height` halfway.
    Raise(4 * height * part * (1 - part));
    if (part < 1) return;
    age = 0;
    Strike(to);
}

void CopiesHero::Raise(float now) {
    if (body) body->SetLocalPosition({0, now, body->Local().position.z});
}
