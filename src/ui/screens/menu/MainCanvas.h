#pragma once

#include "engine/world/Object.h"

/// Marks the menu's canvas, to tell it from those of popups and loading screens.
class MainCanvas : public Component {
public:
    FIELDS(MainCanvas)
};
