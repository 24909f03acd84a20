#pragma once

#include "abilities/modules/AbilityChoiceModule.h"
#include "engine/flow/Curve.h"
#include "ui/screens/popups/PopupManager.h"
#include "ui/screens/wheel/AbilityReel.h"
#include "ui/screens/wheel/AbilitySelectButton.h"

/// The popup that offers abilities, like a slot machine: its reels spin and stop one after another, and the player
/// takes one of the abilities that they show.
class AbilityWheel : public Component, public ICachedPopup {
public:
    static constexpr const char* scene = "ChooseAbility";

    void InCacheContext() override;
    Routine PaintAhead() override;
    void Init() override;
    /// Spins one reel for each ability that is offered; the other reels stay empty.
    void SetupAndSpin(std::vector<DropAbilities>);
    /// Gives the hero the ability. Only the first press counts.
    void HandleAbilityPress(std::shared_ptr<Ability>);

    void OnStart() override;

private:
    Routine Spin();
    void StartReel(std::size_t);
    Routine ShowChoice();
    Routine Leave(std::shared_ptr<Ability>);
    void ReportCollectAbility(std::shared_ptr<Ability> selectedAbility) const;

    std::vector<Ref<AbilityReel>> slots;
    std::vector<Ref<AbilitySelectButton>> abilitiesSelectButtons;
    std::shared_ptr<Template> slotItemFab, prefAbilityDrop;
    Curve velocityCurve{{0, 0}, {1, 1}};
    float duration = 2;  // seconds for which each reel spins
    Ref<FadeGroup> header, wheel, backdrop, selectionButtonHeader;

    std::vector<DropAbilities> dropAbilities;
    bool abilityWasChosen = false, inCacheContext = false, initComplete = false;

public:
    FIELDS(AbilityWheel, slots, abilitiesSelectButtons, slotItemFab, prefAbilityDrop, velocityCurve, duration, header,
           wheel, backdrop, selectionButtonHeader)
};
