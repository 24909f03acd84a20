#pragma once

#include "ui/hud/abilities/AbilitySlot.h"

/// The buttons for the hero's active abilities. A new section or a revive makes all of them ready.
class AbilityPanel : public Component {
public:
    void OnAbilityActiveChanged(const std::vector<ActiveAbilitiesSlot>& states);
    void ResetCoolDown();
    void OnCreate() override;

private:
    std::vector<Ref<AbilitySlot>> slots;

public:
    FIELDS(AbilityPanel, slots)
};
