#pragma once

#include "engine/world/Object.h"

/// Tells the menu's canvas from those of popups and curtains.
class MainCanvas : public Component {
public:
    FIELDS(MainCanvas)
};
