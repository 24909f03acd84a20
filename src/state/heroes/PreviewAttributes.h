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
    Colour ColorStart, ColorEnd;             ///< the top and bottom colour of the hero's card in the shop
    std::shared_ptr<Icon> preview, mapIcon;  ///< pictures of the whole hero and of the hero's head
    std::shared_ptr<Template> prefPreview;   ///< an animated figure of the hero, which can be turned and says "Hello"

    FIELDS(PreviewAttributes, Name, ColorStart, ColorEnd, Class, mapIcon, Quality, prefPreview, preview)
};
