#pragma once

#include "ui/screens/gear/tiles/EquipIconWithCounter.h"

/// One of several items that the player may choose to equip. No scene of the game uses it.
class EquipOption : public Component {
public:
    Signal<const std::string&> onToggle;  ///< raised with the item's id

    void Build(const std::string& nextId, std::shared_ptr<Icon> sprite, GearQuality quality, int count,
               bool isSelected) {
        if (std::exchange(id, nextId) != nextId) icon->Build(std::move(sprite), quality, count, RectRadius::L);
        selectedBadge->SetActive(isSelected);
    }
    void HandleClick() { onToggle.Raise(id); }

private:
    Ref<Object> selectedBadge;
    Ref<EquipIconWithCounter> icon;
    std::string id;

public:
    FIELDS(EquipOption, selectedBadge, icon)
    CALLS(HandleClick)
};
