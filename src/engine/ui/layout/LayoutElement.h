#pragma once

#include <optional>

#include "engine/world/Component.h"

class Rectangle;

/// The space that a widget needs along one axis: its smallest size, its preferred size, and its share of free space.
struct SizeHint {
    float min = 0, preferred = 0, grow = 0;
};

/// A component that knows which size its object should have, for example a text or a layout. Axis 0 is horizontal, 1 is
/// vertical.
class ILayoutElement {
public:
    virtual ~ILayoutElement() = default;
    virtual SizeHint SizeHintFor(int axis) = 0;
};

/// Overrides the space that its object needs in a layout. Fields that aren't set change nothing.
class LayoutElement : public Component {
public:
    std::optional<float> width, height, minWidth, minHeight, growWidth;
    bool ignore = false;  ///< layouts ignore this object

    /// Call this after changing the fields in code.
    void Refresh();
    void Override(SizeHint&, int axis) const;

    void OnEnable() override { Refresh(); }
    void OnDisable() override { Refresh(); }

    FIELDS(LayoutElement, width, height, minWidth, minHeight, growWidth, ignore)
};

/// Returns the space that a rectangle needs. This is the size that was set, unless it is 0 or there is a SizeFitter:
/// then the components of the object determine the size.
SizeHint SizeHintOf(Rectangle&, int axis);
