#pragma once

#include "battle/level/steered/TouchedByHero.h"

class IAbilityEnemy;

/// A sledge, a horse or a dragon on a track. When the hero steps onto it, it carries him to the other end of the track,
/// or once round, and strikes whoever is in its way. A horse then also leaps through the middle, to the far side. He
/// can shoot meanwhile, and nothing hurts him. Then it waits until he steps onto it again, and carries him back.
class CarriesHero : public TouchedByHero {
public:
    void OnStart() override;

protected:
    bool WouldHit() const override;
    bool IsTouchedBy(glm::vec3 hero) const override { return hasHeLeft && TouchedByHero::IsTouchedBy(hero); }
    void GoOff(glm::vec3) override;
    void Play(float seconds) override;
    void InternalOnDeactivate() override;

private:
    glm::vec3 PlaceAt(float part) const;  ///< after that part of a ride
    void Ride(float seconds);
    void Land(glm::vec3 place);
    void TurnTowards(glm::vec3 direction) const;
    void LetOff();

    glm::vec2 way{0, 12};  // from where it first stands to the other end of its track; if `isRound`, to its middle
    bool isRound = false;
    Ref<Object> landing;  // if set, it leaps through the middle after its round, and this is shown when it lands there
    float secondsToRide = 1.5f;
    float seat = 0.5f;            // how high the hero sits on it
    float letsOffBefore = 0;      // how far before it he lands if he can't stand in it
    float hop = 0;                // how high it hops, several times in each ride
    Ref<Object> body;             // turns to where it goes, and hops
    bool isSeenFromSide = false;  // then the body's picture looks to the right, and is mirrored on the way to the left
    Ref<Object> wind;             // shown while it moves

    glm::vec3 home{0};
    Ref<IAbilityEnemy> rider;  // the hero, while it carries him
    bool isAtEnd = false, hasHeLeft = true;

public:
    FIELDS_WITH_BASE(CarriesHero, TouchedByHero, way, isRound, landing, secondsToRide, seat, letsOffBefore, hop, body,
                     isSeenFromSide, wind)
};
