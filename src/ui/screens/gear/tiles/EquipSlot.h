#pragma once

#include "ui/screens/gear/tiles/EquipIconWithCounter.h"

class ActiveAbilitiesSlot;

/// A slot for an active ability: locked, empty or filled. No scene of the game uses it.
class EquipSlot : public Component {
public:
    Signal<> onClick;

    void Build(std::shared_ptr<ActiveAbilitiesSlot>);
    void HandleClick();

private:
    Ref<Object> emptyState, lockedState;
    Ref<Text> levelText;
    Ref<EquipIconWithCounter> icon;
    std::shared_ptr<ActiveAbilitiesSlot> slot;

public:
    FIELDS(EquipSlot, emptyState, lockedState, levelText, icon)
    CALLS(HandleClick)
};
