#pragma once

#include <vector>

#include "engine/world/Ref.h"

class Rectangle;

/// Arranges what lies in rows, columns and grids: once before the picture, and only where something changed.
class Layouts {
public:
    /// The whole layout that this rectangle takes part in will be arranged again.
    void Mark(Rectangle&);
    void ArrangeMarked();
    /// At once, for whoever needs the sizes now.
    void Arrange(Rectangle&);
    /// What changes size now does so because of a layout.
    bool IsArranging() const { return arranging; }

private:
    void ArrangeAxis(Rectangle&, int axis);

    std::vector<Ref<Rectangle>> marked;
    bool arranging = false;
};
