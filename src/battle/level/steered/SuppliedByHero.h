#pragma once

#include "battle/level/steered/TouchedByHero.h"

/// A great thing that lacks something, such as a lamp without oil. The hero picks that up where it lies, and carries it
/// over his health bar. As soon as he has brought it, the thing goes off. When it has rested, there is more of it, at
/// the one of its places that is nearest to him.
class SuppliedByHero : public TouchedByHero {
public:
    void OnStart() override;
    std::optional<glm::vec3> PlaceToTouch() const override;

protected:
    void AimAwayFrom(glm::vec3 hero) override;
    bool WouldHit() const override { return isCarried && TouchedByHero::WouldHit(); }
    bool IsTouchedBy(glm::vec3 hero) const override { return isCarried && TouchedByHero::IsTouchedBy(hero); }
    void GoOff(glm::vec3) override;
    void Play(float seconds) override;
    Object* OwnSign() const override { return load.Get(); }
    void InternalOnDeactivate() override;

private:
    void LayNear(glm::vec3 hero);
    float HeightOverHero() const;  ///< at which the load's picture ends above his health bar

    Ref<Object> load;    // what the hero brings
    Ref<Object> places;  // its children are where the load can lie; at first it lies at the first one
    Ref<Object> call;    // calls the hero to the load while it lies there

    bool isCarried = false;

public:
    FIELDS_WITH_BASE(SuppliedByHero, TouchedByHero, load, places, call)
};
