#pragma once

#include "battle/actors/drops/FloorDrop.h"
#include "settings/catalogue/Ability.h"

class Collider;

/// An ability on the floor. A map places one with `{template: AbilityDrop, AbilityDrop: {nextGenAbility: Wheel}}`.
class AbilityDrop : public FloorDrop {
public:
    std::shared_ptr<Ability> nextGenAbility;
    Signal<> onPickup;              ///< raised when the hero has got the ability
    bool isManuallyPicked = false;  ///< whether the player chose it on the wheel of abilities

    /// Gives the ability to the hero, if he has a free slot for it.
    void Execute();
    void SetupView() override;
    static bool IsAbilityCanBeAutoPickUp(const Ability&);

    bool ShouldBePickedOnSectionClean() const override;
    void BeforeAutoPickup() override;
    void BeforeDrop() override;
    void Drop(glm::vec3 position) override;

    FIELDS(AbilityDrop, nextGenAbility)

private:
    void OnTouch(Object& hero) override;
    void ReportPickup(const Ability&);

    bool isPickable = true;
    // The collider of a hero who touched the drop while it wasn't pickable, and who may still stand in it.
    Ref<Collider> playerCollider;
};
