#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// Somebody on the ice who always wants to be where the hero is. He takes aim, slides straight there, bounces off the
/// hero, and strikes whoever is in his way, there and back. So the hero lets him come through the crowd, and gives him
/// another direction by a step aside.
class BouncesOffHero : public SteeredByHero {
protected:
    void Steer(glm::vec3 hero, float seconds) override;

private:
    void TakeAim(glm::vec3 place, glm::vec3 hero);
    void Slide(glm::vec3 place, glm::vec3 hero, float seconds);
    void KeepInRoom(glm::vec3& place);

    Ref<Object> arrow;     // shows where he will slide, while he takes aim
    glm::vec2 room{4, 4};  // how far he can slide from his parent's place, to the side and along the section
    float reach = 1.7f;    // of his body, while he has his first size
    float speed = 11;      // in units per second
    float pause = 1;       // seconds in which he takes aim
    float wayBack = 8;     // how far he slides after he has touched the hero

    glm::vec3 way{0};
    float left = 0;         // of the way; 0 while he stands
    float waited = 0;       // seconds since he stopped
    float sinceStrike = 0;  // seconds

public:
    FIELDS_WITH_BASE(BouncesOffHero, SteeredByHero, arrow, room, reach, speed, pause, wayBack)
};
