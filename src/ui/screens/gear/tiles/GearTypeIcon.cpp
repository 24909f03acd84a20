/*
 * Picks the picture for a type of gear and scales it with the requested size, hiding the image if
 * there is no picture.
 */
#include "ui/screens/gear/tiles/GearTypeIcon.h"

#include "settings/schema/GearType.h"

std::shared_ptr<Icon> GearTypeIcon::SpriteOf(GearType type) const {
    switch (type) {
        case GearType::Hat:
            return hatIcon;
        case GearType::Medallion:
            return medallionIcon;
        case GearType::Ring:
            return ringIcon;
        case GearType::Pants:
            return pantsIcon;
        case GearType::Socks:
            return socksIcon;
    }
    return nullptr;
}

void GearTypeIcon::Build(GearType type, float size, Colour colour) {
    icon->icon = SpriteOf(type);
    icon->colour = colour;
    icon->SetEnabled(icon->icon != nullptr);  // an Image without a picture would be drawn as a plain panel
    rect->SetSize(glm::vec2(size));
    // Keeps the picture's proportions: at size 54 the factor is 54 / 180 = 0.3, so a picture 120
    // wide becomes 36.
    if (icon->icon) iconRect->SetSize(icon->icon->NativeSize() * (size / baseSize));
}
