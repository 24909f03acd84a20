#pragma once

#include "battle/actors/drops/FloorDrop.h"
#include "settings/catalogue/Ability.h"

class Collider;

/// An ability on the floor. A map places one with `{template: AbilityDrop, AbilityDrop: {nextGenAbility: Wheel}}`.
class AbilityDrop : public FloorDrop {
public:
    std::shared_ptr<Ability> nextGenAbility;
    Signal<> onPickup;              ///< the hero has the ability now
    bool isManuallyPicked = false;  ///< the player chose it on the wheel

    /// The hero takes it, if he has room for it.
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
    Ref<Collider> playerCollider;  // of a hero who touched the drop before it could be taken, and may still stand in it
};
