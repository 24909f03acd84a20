#pragma once

#include "battle/level/steered/MovesInRoom.h"

/// Somebody on the ice who always wants to be where the hero is. He takes aim, slides straight there, bounces off the
/// hero, and strikes whoever is in his way, there and back. So the hero lets him come through the crowd, and gives him
/// another direction by a step aside.
class BouncesOffHero : public MovesInRoom {
public:
    void OnStart() override;

protected:
    void Steer(glm::vec3 hero, float seconds) override;
    std::vector<Object*> Signs() const override { return {arrow.Get()}; }
    bool StrikesByItself() const override { return true; }

private:
    void TakeAim(glm::vec3 hero, float seconds);
    void Slide(glm::vec3 hero, float seconds);

    Ref<Object> arrow;  // shows where he will slide, while he takes aim
    float speed = 11;   // in units per second
    float pause = 1;    // seconds in which he takes aim
    float wayBack = 8;  // how far he slides after he has touched the hero

    glm::vec3 way{0};
    float left = 0;    // of the way; 0 while he stands
    float waited = 0;  // seconds since he stopped

public:
    FIELDS_WITH_BASE(BouncesOffHero, MovesInRoom, arrow, speed, pause, wayBack)
};
