#pragma once

#include <string>

#include "engine/draw/Colour.h"
#include "engine/draw/Icon.h"
#include "engine/world/Component.h"
#include "engine/world/Template.h"
#include "settings/schema/Character.h"

/// How menus show a hero; a component of the hero's template.
class PreviewAttributes : public Component {
public:
    std::string Name, Class;
    CharacterQuality Quality = CharacterQuality::Normal;
    Colour ColorStart, ColorEnd;             ///< the hero's own two colours
    std::shared_ptr<Icon> preview, mapIcon;  ///< the whole hero, and the head
    std::shared_ptr<Template> prefPreview;   ///< the hero's figure, which can be turned and says "Hello"

    FIELDS(PreviewAttributes, Name, ColorStart, ColorEnd, Class, mapIcon, Quality, prefPreview, preview)
};
