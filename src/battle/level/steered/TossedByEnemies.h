#pragma once

#include "battle/level/steered/TouchedByHero.h"

class Combat;

/// A hot potato that flies into the crowd when the hero touches it. Whoever of his enemies catches it holds it over his
/// head until it bursts there, and throws it on to the next one. At last it falls back to its place.
class TossedByEnemies : public TouchedByHero {
public:
    void OnStart() override;

protected:
    bool WouldHit() const override { return !isAway && NextHolder(); }
    glm::vec3 Handle() const override { return Flat(home); }
    void GoOff(glm::vec3) override;
    void Play(float seconds) override;

private:
    bool IsHeld() const;
    void PassOn();
    Combat* NextHolder() const;
    void Move();

    Ref<Object> body;         // swells until it bursts
    Ref<Object> mark;         // on the ground around its holder, as large as the burst
    float farthestThrow = 9;  // to the next enemy
    int holders = 5;          // until it falls back
    float secondsToFly = 0.45f, secondsToHold = 0.6f;
    float height = 2.1f;  // over the feet of its holder

    glm::vec3 home{0}, start{0};  // start: from where it was thrown
    Ref<Combat> holder;
    bool isAway = false;  // from its place, or on the way back there
    int left = -1;        // enemies who still get it; below 0: it flies back, or is at its place
    float age = 0;        // seconds since it was thrown

public:
    FIELDS_WITH_BASE(TossedByEnemies, TouchedByHero, body, mark, farthestThrow, holders, secondsToFly, secondsToHold,
                     height)
};
