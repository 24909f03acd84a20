#pragma once

#include "battle/level/steered/LeadsEnemies.h"

/// A giant cake. The hero's enemies run to it and eat until they have had enough. When he touches it, it goes off, and
/// they stumble about blind for a while. Then there is a new cake. The first one keeps them until it has gone
/// off.
class TemptsEnemies : public LeadsEnemies {
public:
    std::optional<glm::vec3> PlaceToTouch() const override;

protected:
    void Steer(glm::vec3 hero, float seconds) override;

private:
    struct Guest {
        Ref<Enemy> enemy;
        float ate = 0;      // seconds since he was tempted
        float rest = 0;     // seconds until his next bite, or until he stumbles to another side
        glm::vec3 goal{0};  // where he stumbles
    };
    void Invite();
    void Feed(Guest&, float seconds);
    void Stumble(Guest&, float seconds);

    std::shared_ptr<Ability> blind;  // the state of those who have cream in their eyes
    Ref<Object> cake;
    Ref<Object> mess;  // on the ground, until there is a new one
    float reach = 2;   // from its middle to that of a hero who touches it
    float table = 2;   // from its middle to those who eat
    float secondsToEat = 4, secondsBlind = 3.5f, secondsToBake = 4.5f;

    std::vector<Guest> guests;
    float since = 1000;  // seconds since it went off
    float served = 0;    // seconds since there is a new cake

public:
    FIELDS_WITH_BASE(TemptsEnemies, LeadsEnemies, blind, cake, mess, reach, table, secondsToEat, secondsBlind,
                     secondsToBake)
};
