#pragma once

#include "ui/widgets/cards/EquipIcon.h"

/// One of the hero's abilities in the pause; a tap asks what it does.
class PauseAbility : public Component {
public:
    Ref<EquipIcon> icon;
    Signal<> onClick;

    void HandleClick() { onClick.Raise(); }

    FIELDS(PauseAbility, icon)
    CALLS(HandleClick)
};
