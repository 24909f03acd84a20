#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// A giant who copies the hero's steps on the opposite side of his parent's place: when the hero goes to the left, he
/// hops to the right. He strikes wherever he lands, and stands still when the hero does.
class CopiesHero : public SteeredByHero {
protected:
    void Steer(glm::vec3 hero, float seconds) override;
    void InternalOnDeactivate() override { Raise(0); }

private:
    void Raise(float height);

    Ref<Object> body;      // rises with each hop, while the giant's shadow stays on the ground
    Ref<Object> pointer;   // lies in the middle; one end points at the hero, the other where the giant will go
    float share = 0.66f;   // his distance from the middle, as a part of the hero's
    float longest = 2.4f;  // length of a hop
    float height = 1.1f, seconds = 0.36f;

    glm::vec3 from{0}, to{0};
    float age = 0;  // of the hop; 0 while he stands

public:
    FIELDS_WITH_BASE(CopiesHero, SteeredByHero, body, pointer, share, longest, height, seconds)
};
