#pragma once

#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Image.h"

enum class GearType;

/// The icon of a type of gear, shown on items and in empty slots.
class GearTypeIcon : public Component {
public:
    void Build(GearType, float size, Colour);

private:
    std::shared_ptr<Icon> SpriteOf(GearType) const;

    static constexpr float baseSize = 180;  // the size for which the icons were drawn
    std::shared_ptr<Icon> hatIcon, ringIcon, pantsIcon, socksIcon, medallionIcon;
    Ref<Image> icon;
    Ref<Rectangle> iconRect, rect;

public:
    FIELDS(GearTypeIcon, hatIcon, ringIcon, pantsIcon, socksIcon, medallionIcon, icon, iconRect, rect)
};
