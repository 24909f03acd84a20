#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// A ring that turns slowly. When the hero comes near its middle, the ring lifts off, turns fast for a
/// moment, and strikes whoever of his enemies is in it. It does so once by itself at the beginning, to show him.
class SpunByHero : public SteeredByHero {
public:
    std::optional<glm::vec3> PlaceToTouch() const override;

protected:
    void Steer(glm::vec3 hero, float seconds) override;

private:
    bool IsReady() const;
    void SetSolid(bool);

    Ref<Object> ring, middle;
    Ref<Object> shine;            // shown while the hero can set it off
    Ref<Object> wind;             // around the ring, while it turns fast
    float reach = 2.1f;           // from its middle to that of a hero who sets it off
    float width = 5.2f;           // from its middle to the ring's edge: it waits until an enemy is within
    float slow = 22, fast = 600;  // degrees per second
    float secondsFast = 1.5f, secondsToRest = 6;
    float height = 0.9f;  // of the ring, while it turns fast

    float angle = 0;
    float sinceFast = 1000;  // seconds since it began to turn fast

public:
    FIELDS_WITH_BASE(SpunByHero, SteeredByHero, ring, middle, shine, wind, reach, width, slow, fast, secondsFast,
                     secondsToRest, height)
};
