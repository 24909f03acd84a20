#pragma once

#include "battle/level/steered/TouchedByHero.h"

class Combat;

/// A large animal that sleeps until the hero touches it. Then it runs from one of his enemies to the next and strikes
/// each of them, until it is tired, goes home and falls asleep again.
class HuntsEnemies : public TouchedByHero {
public:
    void OnStart() override;

protected:
    void GoOff(glm::vec3) override {}
    void Play(float seconds) override;

private:
    /// The nearest enemy, but never the same one twice in turn if there is another.
    Combat* NextPrey() const;
    void Run(glm::vec3 goal, float seconds);

    Ref<Object> asleep, awake;  // shown in turn; only the second one leaves its place
    float speed = 8;            // in units per second
    float secondsAwake = 6;
    float pause = 0.45f;  // seconds for which it stays with whom it has struck

    Ref<Combat> prey;

public:
    FIELDS_WITH_BASE(HuntsEnemies, TouchedByHero, asleep, awake, speed, secondsAwake, pause)
};
