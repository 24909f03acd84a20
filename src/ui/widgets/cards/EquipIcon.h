#pragma once

#include "ui/widgets/shapes/RadialRect.h"

enum class GearQuality;

/// The picture of a piece of gear or of an ability, on a background in the colours of a quality.
class EquipIcon : public Component {
public:
    void Build(std::shared_ptr<Icon> sprite, GearQuality, RectRadius);

private:
    Ref<RadialRect> gradient;
    Ref<Image> icon;

public:
    FIELDS(EquipIcon, gradient, icon)
};
