#pragma once

#include <optional>

#include "engine/world/Component.h"

class Rectangle;

/// How much room something asks for along one axis: at least, best, and its share of what is left over.
struct SizeHint {
    float min = 0, preferred = 0, grow = 0;
};

/// A component that knows how large its object should be: a text, a row of things. Axis 0 is across, 1 is up.
class ILayoutElement {
public:
    virtual ~ILayoutElement() = default;
    virtual SizeHint SizeHintFor(int axis) = 0;
};

/// Changes how much room its object asks for in a layout. What isn't set stays as it would be.
class LayoutElement : public Component {
public:
    std::optional<float> width, height, minWidth, minHeight, growWidth, growHeight;
    bool ignore = false;  ///< layouts don't place it

    /// Call it after changing its fields in code.
    void Refresh();
    void Override(SizeHint&, int axis) const;

    void OnEnable() override { Refresh(); }
    void OnDisable() override { Refresh(); }

    FIELDS(LayoutElement, width, height, minWidth, minHeight, growWidth, growHeight, ignore)
};

/// How much room a rectangle asks for: its given size, or, where it has none or is fitted to its content, that which
/// its components ask for.
SizeHint SizeHintOf(Rectangle&, int axis);
