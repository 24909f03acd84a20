#pragma once

#include <string>

#include "engine/draw/Colour.h"
#include "engine/draw/Icon.h"
#include "engine/world/Component.h"
#include "engine/world/Template.h"
#include "settings/schema/Character.h"

/// On a hero's template: how menus show him.
class PreviewAttributes : public Component {
public:
    std::string Name, Class;
    CharacterQuality Quality = CharacterQuality::Normal;
    Colour ColorStart, ColorEnd;             ///< his own two colours
    std::shared_ptr<Icon> preview, mapIcon;  ///< all of him, and his head
    std::shared_ptr<Template> prefPreview;   ///< his figure, which can be turned and says "Hello"

    FIELDS(PreviewAttributes, Name, ColorStart, ColorEnd, Class, mapIcon, Quality, prefPreview, preview)
};
