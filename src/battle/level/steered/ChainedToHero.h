#pragma once

#include "battle/level/steered/MovesInRoom.h"

/// A heavy ball on a chain, which closes round the hero's foot as soon as it reaches him. He drags the ball behind him.
/// When he turns, it swings round and strikes whoever is in its way.
class ChainedToHero : public MovesInRoom {
public:
    void OnStart() override;

protected:
    void Steer(glm::vec3 hero, float seconds) override;
    std::vector<Object*> Signs() const override { return {call.Get()}; }
    void InternalOnDeactivate() override {
        isChained = false;
        SteeredByHero::InternalOnDeactivate();
    }

private:
    void Close(glm::vec3 hero);
    void Drag(glm::vec3 hero, float seconds);
    void LayChain(glm::vec3 hero) const;

    Ref<Object> chain;    // its children are the links
    Ref<Object> call;     // calls the hero to step into it
    float length = 2.8f;  // of the chain

    bool isChained = false;
    glm::vec3 velocity{0};

public:
    FIELDS_WITH_BASE(ChainedToHero, MovesInRoom, chain, call, length)
};
