/*
 * Works out the space a rectangle asks for along one axis. Layouts call this for their children,
 * and a child that is itself a layout asks its own children in turn, so a request runs down the
 * tree.
 */
#include "engine/ui/layout/LayoutElement.h"

#include <algorithm>

#include "engine/ui/layout/SizeFitter.h"

void LayoutElement::Refresh() {
    Rectangle::On(Owner()).MarkLayout();
}

// A set minimum wins over a set size, so it must come last: width 80 with minWidth 120 ends as 120
// for both.
void LayoutElement::Override(SizeHint& hint, int axis) const {
    auto& preferred = axis ? height : width;
    auto& min = axis ? minHeight : minWidth;
    if (preferred) hint.preferred = *preferred;
    if (preferred) hint.min = std::min(hint.min, *preferred);
    if (min) hint.min = *min;
    if (min) hint.preferred = std::max(hint.preferred, *min);
    if (growWidth && axis == 0) hint.grow = *growWidth;
}

SizeHint SizeHintOf(Rectangle& rectangle, int axis) {
    SizeHint hint;
    float given = rectangle.NaturalSize()[axis];
    auto* fitter = rectangle.Owner().Find<SizeFitter>();
    if (given > 0 && !(fitter && fitter->Fits(axis)))
        hint = {given, given, 0};
    else
        for (auto* component : rectangle.Owner().Components())
            if (auto* element = dynamic_cast<ILayoutElement*>(component); element && component->IsWorking()) {
                auto [min, preferred, grow] = element->SizeHintFor(axis);
                // The largest value of each kind wins, so a text and a layout on one object both
                // fit.
                hint = {std::max(hint.min, min), std::max(hint.preferred, preferred), std::max(hint.grow, grow)};
            }
    if (auto* element = rectangle.Owner().Find<LayoutElement>()) element->Override(hint, axis);
    return hint;
}
