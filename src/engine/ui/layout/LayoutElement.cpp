#include "engine/ui/layout/LayoutElement.h"

#include <algorithm>

#include "engine/ui/layout/SizeFitter.h"

void LayoutElement::Refresh() {
    Rectangle::On(Owner()).MarkLayout();
}

void LayoutElement::Override(Wish& wish, int axis) const {
    auto& preferred = axis ? height : width;
    auto& min = axis ? minHeight : minWidth;
    auto& grow = axis ? growHeight : growWidth;
    if (preferred) wish.preferred = *preferred;
    if (preferred) wish.min = std::min(wish.min, *preferred);
    if (min) wish.min = *min;
    if (min) wish.preferred = std::max(wish.preferred, *min);
    if (grow) wish.grow = *grow;
}

Wish WishOf(Rectangle& rectangle, int axis) {
    Wish wish;
    float given = rectangle.NaturalSize()[axis];
    auto* fitter = rectangle.Owner().Find<SizeFitter>();
    if (given > 0 && !(fitter && fitter->Fits(axis)))
        wish = {given, given, 0};
    else
        for (auto* component : rectangle.Owner().Components())
            if (auto* element = dynamic_cast<ILayoutElement*>(component); element && component->IsWorking()) {
                auto [min, preferred, grow] = element->WishFor(axis);
                wish = {std::max(wish.min, min), std::max(wish.preferred, preferred), std::max(wish.grow, grow)};
            }
    if (auto* element = rectangle.Owner().Find<LayoutElement>()) element->Override(wish, axis);
    return wish;
}
