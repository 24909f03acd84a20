#pragma once

#include "settings/schema/GearType.h"
#include "ui/widgets/shapes/RadialRect.h"

/// A picture in the frame of a quality.
class EquipIcon : public Component {
public:
    void Build(std::shared_ptr<Icon> sprite, GearQuality, RectRadius);

private:
    Ref<RadialRect> gradient;
    Ref<Image> icon;

public:
    FIELDS(EquipIcon, gradient, icon)
};
