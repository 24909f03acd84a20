#pragma once

#include "battle/level/steered/MovesInRoom.h"

/// Something heavy that runs at the hero again and again, straight on until the edge of its room, and over everybody in
/// its way. Its track shows before each run where that will be: so the hero chooses whom it runs over, and steps aside.
class RunsAtHero : public MovesInRoom, public ObstaclesDamageSupport {
public:
    void OnStart() override;
    /// Where it will be in `seconds`.
    glm::vec3 PositionIn(float seconds) const;
    bool CanDamage() const override { return isRunning; }

protected:
    void Steer(glm::vec3 hero, float seconds) override;
    void InternalOnDeactivate() override { Stop(); }

private:
    void Aim(glm::vec3 hero);
    void Start();
    void Run(float seconds);
    void Stop();

    Ref<Object> track;        // lies on the ground before it, from when it aims until it stops
    Ref<Object> front, side;  // its look while it runs along the section, and to the side
    Ref<Object> dust;         // behind it, while it runs
    float speed = 13;
    float secondsToRest = 0.9f, secondsToAim = 1.3f;

    glm::vec3 way{0, 0, -1};
    float waited = 0;  // seconds since its last run; before the first one, it needs no rest
    bool isRunning = false;

public:
    FIELDS_WITH_BASE(RunsAtHero, MovesInRoom, track, front, side, dust, speed, secondsToRest, secondsToAim)
};
