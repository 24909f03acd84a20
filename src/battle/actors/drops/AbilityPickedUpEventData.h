#pragma once

class Ability;
class AbilityDrop;

/// Published when the hero takes an ability from the floor, or the player chooses one on the wheel.
struct AbilityPickedUpEventData {
    const ::Ability* Ability;
    AbilityDrop* drop;
};
