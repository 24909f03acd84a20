#pragma once

#include <vector>

#include "engine/ui/Rectangle.h"
#include "engine/ui/layout/Align.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/Margins.h"

/// A component that sets positions and sizes when the interface is arranged. It is called for the horizontal axis
/// first, then for the vertical one.
class IArranger {
public:
    virtual ~IArranger() = default;
    virtual void Arrange(int axis) = 0;
};

/// Base class for components that arrange the active children of their object, in their order. Positions are measured
/// from the left and upper edge.
class Layout : public Component, public ILayoutElement, public IArranger {
public:
    Margins padding;
    Align align = Align::TopLeft;  ///< position of all children together, if there is space left

    /// Call this after changing the fields of the layout in code.
    void Refresh();

    void OnEnable() override { Refresh(); }
    void OnDisable() override { Refresh(); }
    void OnResize() override;

protected:
    Rectangle& Box() const { return Rectangle::On(Owner()); }
    /// Returns the children that are arranged by this layout.
    std::vector<Rectangle*> Children() const;
    float Length(int axis) const { return Box().Size()[axis]; }
    float Inside(int axis) const { return Length(axis) - padding.Sum(axis); }
    /// Returns where children that take up this length together must start, so that they are placed as `align` says,
    /// inside the padding.
    float StartOf(int axis, float length) const;

public:
    FIELDS(Layout, padding, align)
};
