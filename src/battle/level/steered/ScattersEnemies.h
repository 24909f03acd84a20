#pragma once

#include "battle/level/steered/LedEnemies.h"
#include "battle/level/steered/TouchedByHero.h"

/// A magic circle. When the hero touches its handle, his enemies who stand on it no longer fight, but run about and
/// away from him for some seconds, so that he has to catch them.
class ScattersEnemies : public TouchedByHero {
public:
    void OnStart() override;

protected:
    glm::vec3 Handle() const override { return Flat(handle->Position()); }
    void GoOff(glm::vec3 hero) override;
    void Play(float seconds) override;
    void InternalOnDeactivate() override;

private:
    void Scatter();

    std::shared_ptr<Ability> state;  // of those who run
    Ref<Object> handle;              // hidden while the circle rests
    float secondsToRun = 5;

    LedEnemies led;
    std::vector<Ref<Enemy>> caught;

public:
    FIELDS_WITH_BASE(ScattersEnemies, TouchedByHero, state, handle, secondsToRun)
};
