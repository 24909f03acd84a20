/*
 * Marks the rectangle for arranging when the layout changes, and gives derived layouts their
 * children and aligned starting points.
 */
#include "engine/ui/layout/Layout.h"

#include "engine/Engine.h"
#include "engine/ui/Ui.h"

void Layout::Refresh() {
    Rectangle::On(Owner()).MarkLayout();
}

void Layout::OnResize() {
    if (!Engine::Ui().layouts.IsArranging()) Refresh();
}

std::vector<Rectangle*> Layout::Children() const {
    std::vector<Rectangle*> children;
    for (auto* child : Owner().Children()) {
        auto* rectangle = child->IsActiveSelf() ? Rectangle::Of(child) : nullptr;
        auto* element = child->Find<LayoutElement>();
        if (rectangle && !(element && element->ignore)) children.push_back(rectangle);
    }
    return children;
}

float Layout::StartOf(int axis, float length) const {
    // PartOf counts y from the bottom but positions count from the top, so y is flipped: Top gives
    // 0, Bottom gives 1.
    float part = axis ? 1 - PartOf(align).y : PartOf(align).x;
    return padding.Before(axis) + (Inside(axis) - length) * part;
}
