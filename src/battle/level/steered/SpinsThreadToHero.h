#pragma once

#include "battle/level/steered/SteeredByHero.h"

class Combat;

/// A giant ball of wool whose thread always runs to the hero, and whose loose end points away from him. Whoever of his
/// enemies touches either gets tied up: so he runs round the ball, and sweeps the thread over all of them.
class SpinsThreadToHero : public SteeredByHero {
public:
    void OnStart() override;

protected:
    void Steer(glm::vec3 hero, float seconds) override;
    void InternalOnDeactivate() override;

private:
    struct Caught {
        Ref<Combat> enemy;
        float rest = 0;  // seconds until the thread can catch him again
    };
    void Catch(glm::vec3 start, glm::vec3 end);

    Ref<Object> thread;         // its children are its pieces, which lie ahead by nature
    Ref<Object> looseEnd;       // likewise; they lie behind
    Ref<Object> ball;           // turns while the thread runs off it
    Ref<Object> clew;           // a small ball at the loose end
    glm::vec2 room{3.9f, 7};    // how far the loose end reaches, to the side and along the section
    float reach = 1.1f;         // of the thread, to both sides
    float secondsToEscape = 5;  // from one time that it catches somebody to the next

    std::vector<Caught> caught;

public:
    FIELDS_WITH_BASE(SpinsThreadToHero, SteeredByHero, thread, looseEnd, ball, clew, room, reach, secondsToEscape)
};
