#pragma once

#include <vector>

#include "engine/world/Ref.h"

class Rectangle;

/// Arranges all rows, columns and grids that have changed, once before each frame is drawn.
class Layouts {
public:
    /// Lets the outermost layout that contains this rectangle be arranged again.
    void Mark(Rectangle&);
    void ArrangeMarked();
    /// Arranges a layout at once. For code that needs the new sizes immediately.
    void Arrange(Rectangle&);
    /// Whether a layout is being arranged at the moment. If so, changes of sizes come from the layout, not from content
    /// or code.
    bool IsArranging() const { return arranging; }

private:
    void ArrangeAxis(Rectangle&, int axis);

    std::vector<Ref<Rectangle>> marked;
    bool arranging = false;
};
