#pragma once

#include "ui/widgets/cards/EquipIcon.h"

/// The icon of one of the hero's abilities in the pause popup. A tap explains the ability.
class PauseAbility : public Component {
public:
    Ref<EquipIcon> icon;
    Ref<Image> ground;  ///< the background, in the colour of the ability's family
    Signal<> onClick;

    void HandleClick() { onClick.Raise(); }

    FIELDS(PauseAbility, icon, ground)
    CALLS(HandleClick)
};
