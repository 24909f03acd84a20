#pragma once

#include "battle/level/steered/TouchedByHero.h"

/// A great thing whose aim, a broad way on the ground, turns with the hero. When he touches the thing, its ability
/// starts in that direction. The aim points away from him, so he runs round the thing until his enemies are on its far
/// side. If the thing has `handles`, he touches one of these, and the aim points at him: it hits those who run after
/// him.
class AimedByHero : public TouchedByHero {
public:
    void OnStart() override;

protected:
    void AimAwayFrom(glm::vec3 hero) override;
    bool WouldHit() const override;
    glm::vec3 Handle() const override;
    bool IsTouchedBy(glm::vec3 hero) const override;
    void GoOff(glm::vec3) override;
    void Play(float seconds) override;
    Object* OwnSign() const override { return way.Get(); }

private:
    Ref<Object> aim;      // turns round the thing; points ahead by nature
    Ref<Object> way;      // shown in `aim` while it has rested; may be missing
    Ref<Object> fire;     // shown in `aim` for a moment after it has gone off
    Ref<Object> handles;  // its children lie round the thing
    float length = 8, width = 3.6f;
    float secondsOfFire = 0.8f;
    bool isFlat = false;  // a round picture on the ground, which the hero touches at its rim as it is seen

    glm::vec3 ahead{0, 0, 1};

public:
    FIELDS_WITH_BASE(AimedByHero, TouchedByHero, aim, way, fire, handles, length, width, secondsOfFire, isFlat)
};
