#pragma once

#include <vector>

#include "engine/world/Ref.h"

class Rectangle;

/// Arranges all rows, columns and grids that have changed, once before each frame is drawn.
class Layouts {
public:
    /// The next ArrangeMarked() will arrange the outermost layout that can change with this rectangle, and everything
    /// inside it.
    void Mark(Rectangle&);
    void ArrangeMarked();
    /// Arranges a layout at once. For code that needs the new sizes immediately.
    void Arrange(Rectangle&);
    /// Whether a layout is being arranged at the moment. If so, changes of sizes come from the layout, and not from a
    /// scene or from code.
    bool IsArranging() const { return arranging; }

private:
    void ArrangeAxis(Rectangle&, int axis);

    std::vector<Ref<Rectangle>> marked;
    bool arranging = false;
};
