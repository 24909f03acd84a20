#pragma once

#include <vector>

#include "engine/ui/Rectangle.h"
#include "engine/ui/layout/Align.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/Margins.h"

/// A component that sets sizes and places when its part of the interface is arranged: first across, then up.
class IArranger {
public:
    virtual ~IArranger() = default;
    virtual void Arrange(int axis) = 0;
};

/// Places the active children of its object, in their order. Derived classes say how. Positions count from the left
/// edge and from the upper one.
class Layout : public Component, public ILayoutElement, public IArranger {
public:
    Margins padding;
    Align align = Align::TopLeft;  ///< of all children together, where they leave room

    /// Call it after changing its fields in code.
    void Refresh();

    void OnEnable() override { Refresh(); }
    void OnDisable() override { Refresh(); }
    void OnResize() override;

protected:
    Rectangle& Box() const { return Rectangle::On(Owner()); }
    /// The children that the layout places.
    std::vector<Rectangle*> Children() const;
    float Length(int axis) const { return Box().Size()[axis]; }
    float Inside(int axis) const { return Length(axis) - padding.Sum(axis); }
    /// Where something of this length begins, inside the padding.
    float StartOf(int axis, float length) const;

public:
    FIELDS(Layout, padding, align)
};
