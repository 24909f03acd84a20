#include "battle/level/steered/SpunByHero.h"

#include "engine/physics/Collider.h"

void SpunByHero::OnStart() {
    Needs(ring && middle && wind, "a ring, its middle and the wind");
}

void SpunByHero::Play(float seconds) {
    const float spin = std::max(1 - since / secondsFast, 0.f);
    angle = std::fmod(angle + glm::mix(slow, fast, spin) * seconds, 360.f);
    ring->SetLocalRotation(FromAngles({0, angle, 0}));
    ring->SetLocalPosition({0, height * std::sin(spin * glm::pi<float>()), 0});
    middle->SetLocalScale(glm::vec3(1 - 0.25f * spin));  // it is pressed like a button, and comes up again
    wind->SetActive(spin > 0);
    // While the ring turns fast, nobody bumps into it: it would carry the hero along.
    for (auto* collider : ring->FindAllInChildren<Collider>()) collider->SetEnabled(spin == 0);
}
