#pragma once

#include "engine/ui/graphics/Text.h"
#include "settings/schema/GearType.h"
#include "ui/widgets/shapes/RadialRect.h"

/// The receipts for one type of gear, and how many.
class ReceiptIcon : public Component {
public:
    void Build(GearType nextType, float count, RectRadius nextRadius);

private:
    Ref<RadialRect> gradient;
    Ref<Image> icon;
    Ref<Text> countText;

public:
    FIELDS(ReceiptIcon, gradient, icon, countText)
};
