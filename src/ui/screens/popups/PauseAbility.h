#pragma once

#include "ui/widgets/cards/EquipIcon.h"

/// One of the hero's abilities in the pause; a tap asks what it does.
class PauseAbility : public Component {
public:
    Ref<EquipIcon> icon;
    Ref<Image> ground;  ///< in the colour of its family
    Signal<> onClick;

    void HandleClick() { onClick.Raise(); }

    FIELDS(PauseAbility, icon, ground)
    CALLS(HandleClick)
};
