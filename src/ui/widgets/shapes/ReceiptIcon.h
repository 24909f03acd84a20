#pragma once

#include "engine/ui/graphics/Text.h"
#include "ui/widgets/shapes/RadialRect.h"

enum class GearType;

/// Shows receipts, which gear upgrades cost, for one type of gear, and their number.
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
