/*
 * Lets a line of dancers follow the hero along the trail of places where he has been. Picked up
 * drops add dancers through Join; Steer extends the trail, moves each dancer towards his place on
 * it, and lets him strike when an enemy is near and his own rest is over.
 */
#include "battle/level/steered/DancesBehindHero.h"

#include "battle/actors/drops/AbilityDrop.h"
#include "battle/level/map/EnemiesNear.h"
#include "engine/flow/Moves.h"

static constexpr float stepOfTrail = 0.15f;

void DancesBehindHero::OnStart() {
    Needs(bool(dancer), "the template of a dancer");
    for (auto* drop : Owner().FindAllInChildren<AbilityDrop>(Object::Look::All))
        disposables += drop->onPickup.Subscribe([this, drop] { Join(Flat(drop->Owner().Position())); });
}

void DancesBehindHero::Join(glm::vec3 place) {
    for (int i = 0; i < joinAtOnce; ++i) {
        auto& body = dancer->Copy(&Owner());
        body.SetPosition(place);
        line.push_back({&body});
    }
}

glm::vec3 DancesBehindHero::PlaceInLine(std::size_t number) const {
    // While the trail is still short, those at the back share its oldest point. It must not be
    // empty, so Steer adds the hero's place first.
    return trail[std::min(std::size_t(float(number + 1) * gap / stepOfTrail), trail.size() - 1)];
}

void DancesBehindHero::Steer(glm::vec3 hero, float seconds) {
    if (trail.empty() || glm::distance(trail.front(), hero) >= stepOfTrail) trail.push_front(hero);
    // Keeps enough points for the whole line and two more gaps, and drops older ones.
    trail.resize(std::min(trail.size(), std::size_t(float(line.size() + 2) * gap / stepOfTrail) + 1));
    time += seconds;
    for (std::size_t i = 0; i < line.size(); ++i) {
        auto& [body, rest] = line[i];
        // The entry of a vanished dancer stays, so the others keep their numbers and places.
        if (!body) continue;
        constexpr float haste = 9, hopsPerSecond = 2, height = 0.35f;
        // At 30 steps per second he covers 0.3 of the remaining way in each; the limit of 1
        // prevents overshooting in a long step.
        glm::vec3 place = glm::mix(Flat(body->Position()), PlaceInLine(i), std::min(seconds * haste, 1.f));
        // They hop one after the other, so that a wave runs through the line.
        float hop = std::abs(std::sin((time * hopsPerSecond - float(i) * 0.25f) * glm::pi<float>()));
        body->SetPosition(place + glm::vec3(0, hop * height, 0));
        rest -= seconds;
        if (rest > 0 || !IsEnemyNear(place, reach)) continue;
        rest = 0.6f;
        Strike(place);
    }
}

/// The dancers can't follow him into the next section.
void DancesBehindHero::InternalOnDeactivate() {
    // The line is emptied at once, so that Steer no longer moves those who are shrinking.
    for (auto& each : std::exchange(line, {}))
        if (each.body)
            ScaleTo(*each.body, 0, 0.4f).Ease(Ease::InBack).OnComplete([body = each.body] {
                // He may already be gone when the shrinking ends.
                if (body) body->Destroy();
            });
}
