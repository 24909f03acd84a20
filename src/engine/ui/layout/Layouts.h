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
    /// Sizes that change now are changed by a layout.
    bool IsArranging() const { return arranging; }

private:
    void ArrangeAxis(Rectangle&, int axis);

    std::vector<Ref<Rectangle>> marked;
    bool arranging = false;
};
