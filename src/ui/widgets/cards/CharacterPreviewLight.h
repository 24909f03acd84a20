#pragma once

#include "engine/world/Component.h"

/// Marks a light on the previewed hero, so that a screen can switch all of them together.
class CharacterPreviewLight : public Component {
public:
    FIELDS(CharacterPreviewLight)
};
