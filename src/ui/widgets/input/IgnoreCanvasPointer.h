#pragma once

#include "engine/world/Component.h"

/// A canvas that doesn't count when a tutorial looks for the topmost one.
class IgnoreCanvasPointer : public Component {
public:
    FIELDS(IgnoreCanvasPointer)
};
