#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// A heavy ball on a chain, which closes round the hero's foot as soon as it reaches him. He drags the ball behind him.
/// When he turns, it swings round and strikes whoever is in its way.
class ChainedToHero : public SteeredByHero {
protected:
    void Steer(glm::vec3 hero, float seconds) override;
    void InternalOnDeactivate() override;

private:
    void LayChain(glm::vec3 hero, glm::vec3 ball);

    Ref<Object> chain;    // its children are the links
    float length = 2.8f;  // of the chain
    float reach = 1.5f;   // of the ball
    glm::vec2 room{4.6f, 9};

    bool isChained = false;
    glm::vec3 velocity{0};
    float rest = 0;  // seconds until the ball can strike again

public:
    FIELDS_WITH_BASE(ChainedToHero, SteeredByHero, chain, length, reach, room)
};
