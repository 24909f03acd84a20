#pragma once

#include "engine/ui/graphics/Text.h"
#include "ui/widgets/shapes/RadialRect.h"

enum class GearType;

/// The icon for receipts of one type of gear, which upgrades of such gear cost, and their number.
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
