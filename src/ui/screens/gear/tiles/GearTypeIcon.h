#pragma once

#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Image.h"
#include "settings/schema/GearType.h"

/// The mark of a type of gear: on a tile, and in a slot that is empty.
class GearTypeIcon : public Component {
public:
    void Build(GearType, float size, Colour);

private:
    std::shared_ptr<Icon> SpriteOf(GearType) const;

    static constexpr float baseSize = 180;  // the size for which the marks are drawn
    std::shared_ptr<Icon> hatIcon, ringIcon, pantsIcon, socksIcon, medallionIcon;
    Ref<Image> icon;
    Ref<Rectangle> iconRect, rect;

public:
    FIELDS(GearTypeIcon, hatIcon, ringIcon, pantsIcon, socksIcon, medallionIcon, icon, iconRect, rect)
};
