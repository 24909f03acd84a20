#pragma once

#include "battle/level/steered/LedEnemies.h"
#include "battle/level/steered/TouchedByHero.h"

/// A signpost with one arm. When the hero touches it, the arm turns, and all his enemies march in single file to where
/// it points. Its ability starts there as soon as somebody arrives. With a tram, it points to that, and the tram runs
/// over the whole file.
class PointsAstray : public TouchedByHero {
public:
    void OnStart() override;

protected:
    bool IsTouchedBy(glm::vec3 hero) const override;
    void GoOff(glm::vec3 hero) override;
    void Play(float seconds) override;
    void InternalOnDeactivate() override;

private:
    void March();
    void RunTram(float seconds);

    std::shared_ptr<Ability> state;  // of those who march
    Ref<Object> arm;
    Ref<Object> arrow;  // on the ground, where they march; it points to the right by nature
    Ref<Object> light;  // on the arrow, while they march
    Ref<Object> tram, tramLight;
    float length = 4.8f;  // from the middle of the arrow to each end
    float secondsToMarch = 5;
    float secondsToTram = 3.2f, speedOfTram = 13;

    LedEnemies file;
    float side = 1;   // -1 if it points to the left, 1 to the right
    float angle = 0;  // of the arm

public:
    FIELDS_WITH_BASE(PointsAstray, TouchedByHero, state, arm, arrow, light, tram, tramLight, length, secondsToMarch,
                     secondsToTram, speedOfTram)
};
