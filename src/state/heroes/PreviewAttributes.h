#pragma once

#include <string>

#include "engine/world/Component.h"
#include "settings/schema/Character.h"

/// On a hero's template: how menus show him.
class PreviewAttributes : public Component {
public:
    std::string Name, Class;
    CharacterQuality Quality = CharacterQuality::Normal;

    FIELDS(PreviewAttributes, Name, Class, Quality)
};
