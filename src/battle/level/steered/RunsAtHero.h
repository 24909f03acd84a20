#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// Something heavy that runs at the hero again and again, straight on until the edge of its `room`, and over everybody
/// in its way. Its track shows before each run where that will be: so the hero chooses whom it runs over, and steps
/// aside.
class RunsAtHero : public SteeredByHero, public ObstaclesDamageSupport {
public:
    void OnStart() override { waited = secondsToRest; }
    /// Where it will be in `seconds`.
    glm::vec3 PositionIn(float seconds) const;
    bool CanDamage() const override { return velocity != glm::vec3(0); }

protected:
    void Steer(glm::vec3 hero, float seconds) override;
    void InternalOnDeactivate() override { Stop(); }

private:
    void Aim(glm::vec3 hero);
    void Run(float seconds);
    void Stop();
    void Face(glm::vec3 way);
    glm::vec3 KeptInRoom(glm::vec3 place) const;

    Ref<Object> track;        // lies on the ground before it, while it aims
    Ref<Object> front, side;  // its look while it runs along the section, and to the side
    Ref<Object> dust;         // behind it, while it runs
    glm::vec2 room{4, 7};     // how far it can run from its parent's place, to the side and along the section
    float reach = 2, speed = 13;
    float secondsToRest = 0.9f, secondsToAim = 1.3f;

    glm::vec3 way{0, 0, -1}, velocity{0};
    float waited = 0;  // seconds since its last run; before the first one, it needs no rest
    float rest = 0;    // seconds until it can strike again

public:
    FIELDS_WITH_BASE(RunsAtHero, SteeredByHero, track, front, side, dust, room, reach, speed, secondsToRest,
                     secondsToAim)
};
