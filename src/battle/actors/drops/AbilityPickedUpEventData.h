#pragma once

class Ability;
class AbilityDrop;

/// The hero has taken an ability from the floor, or from the wheel.
struct AbilityPickedUpEventData {
    const ::Ability* Ability;  ///< may be nullptr
    AbilityDrop* drop;         ///< nullptr when the drop has been destroyed already
};
