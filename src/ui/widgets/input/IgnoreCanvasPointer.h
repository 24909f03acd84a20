#pragma once

#include "engine/world/Component.h"

/// Marks a canvas that tutorials skip when they look for the topmost one.
class IgnoreCanvasPointer : public Component {
public:
    FIELDS(IgnoreCanvasPointer)
};
