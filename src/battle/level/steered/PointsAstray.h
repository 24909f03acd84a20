#pragma once

#include "battle/level/steered/LeadsEnemies.h"

/// A signpost with one arm. When the hero touches it, the arm turns, and all his enemies march in single file to where
/// it points. Its ability starts there as soon as somebody arrives. With a tram, it points to that, and the tram runs
/// over the whole file. It turns once by itself at the beginning, to show that.
class PointsAstray : public LeadsEnemies {
protected:
    void Steer(glm::vec3 hero, float seconds) override;
    void InternalOnDeactivate() override;

private:
    void Turn(glm::vec3 hero);
    void March();
    void RunTram(float seconds);

    std::shared_ptr<Ability> state;  // of those who march
    Ref<Object> arm;
    Ref<Object> arrow;  // on the ground, where they march; it points to the right by nature
    Ref<Object> light;  // on the arrow, while they march
    Ref<Object> tram, tramLight;
    float reach = 1.9f;   // from its middle to that of a hero who touches it
    float length = 4.8f;  // from the middle of the arrow to each end
    float secondsToMarch = 5, secondsToRest = 5;
    float secondsToTram = 3.2f, speedOfTram = 13;

    float side = 1;      // -1 if it points to the left, 1 to the right
    float angle = 0;     // of the arm
    float since = 1000;  // seconds since it was turned
    float rest = 0;      // seconds until its ability can start again

public:
    FIELDS_WITH_BASE(PointsAstray, LeadsEnemies, state, arm, arrow, light, tram, tramLight, reach, length,
                     secondsToMarch, secondsToRest, secondsToTram, speedOfTram)
};
