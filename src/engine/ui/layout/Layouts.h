#pragma once

#include <vector>

#include "engine/world/Ref.h"

class Rectangle;

/// Arranges rows, columns and grids: once before each picture, and only where something changed.
class Layouts {
public:
    /// The whole layout that this rectangle takes part in will be arranged again.
    void Mark(Rectangle&);
    void ArrangeMarked();
    /// Arranges a layout at once, for callers that need the sizes now.
    void Arrange(Rectangle&);
    /// Whether a layout is being arranged: then it is the layout that changes sizes, and not content or code.
    bool IsArranging() const { return arranging; }

private:
    void ArrangeAxis(Rectangle&, int axis);

    std::vector<Ref<Rectangle>> marked;
    bool arranging = false;
};
