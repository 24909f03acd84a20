#pragma once

#include "ui/widgets/shapes/RadialRect.h"

enum class GearQuality;

/// A piece of gear's picture on a background in the colours of its quality.
class EquipIcon : public Component {
public:
    void Build(std::shared_ptr<Icon> sprite, GearQuality, RectRadius);

private:
    Ref<RadialRect> gradient;
    Ref<Image> icon;

public:
    FIELDS(EquipIcon, gradient, icon)
};
