#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// Something large that the hero pushes before him. It slides on for a while, rebounds from the edges of its `room`,
/// and strikes whoever is in its way, also along its whole `width` if it is a tree trunk. If its object is scaled, it
/// reaches farther. If it hangs on a chain, it swings to and fro.
class PushedByHero : public SteeredByHero {
public:
    void OnStart() override;

protected:
    void Steer(glm::vec3 hero, float seconds) override;

private:
    void KeepInRoom(glm::vec3& place);
    void Lean(glm::vec3 fromHome);
    void Roll(float seconds);

    glm::vec2 room{4, 8};  // how far it can slide from its parent's place, to the side and along the section
    float reach = 2.1f;    // from its middle to that of a hero who touches it
    float width = 0;       // of a trunk: from its middle to its ends
    float speed = 7;       // after a push, in units per second
    float friction = 1.1f;
    float slope = 0;         // how fast it rolls back towards the entrance, in units per second squared
    float pull = 0;          // how strongly its chain pulls it back to where it hangs; 0: it has no chain
    glm::vec2 firstPush{0};  // its speed when it runs into the crowd once by itself, to show the hero what it does
    Ref<Object> arrow;       // turns round it, and shows where the hero would push it
    Ref<Object> body;        // leans over while it swings on its chain
    Ref<Object> ball;        // turns while it moves; the picture on it `turns`
    float degreesPerUnit = 40;

    glm::vec3 home{0}, velocity{0};
    float rolled = 0;          // degrees
    float rest = 0;            // seconds until it can strike again
    bool strikesOnce = false;  // while it runs by itself

public:
    FIELDS_WITH_BASE(PushedByHero, SteeredByHero, room, reach, width, speed, friction, slope, pull, firstPush, arrow,
                     body, ball, degreesPerUnit)
};
