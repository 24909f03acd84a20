#pragma once

#include "engine/ui/graphics/Text.h"
#include "ui/widgets/cards/EquipIcon.h"

/// An EquipIcon with a count, which is only shown from 1 on.
class EquipIconWithCounter : public EquipIcon {
public:
    void Build(std::shared_ptr<Icon> sprite, GearQuality quality, int count, RectRadius radius) {
        EquipIcon::Build(std::move(sprite), quality, radius);
        countText->SetValue(count < 1 ? "" : std::to_string(count));
        countText->SetFontSize(radius >= RectRadius::L ? 50 : 28);
    }

private:
    Ref<Text> countText;

public:
    FIELDS_WITH_BASE(EquipIconWithCounter, EquipIcon, countText)
};
