#include "engine/ui/layout/Layouts.h"

#include <algorithm>

#include "engine/ui/layout/Layout.h"

void Layouts::Mark(Rectangle& rectangle) {
    marked.push_back(&rectangle);
}

/// Returns the outermost layout that can change when this rectangle changes.
static Rectangle& RootOf(Rectangle& rectangle) {
    auto* root = &rectangle;
    while (auto* parent = Rectangle::Of(root->Owner().Parent())) {
        auto* layout = parent->Owner().Find<Layout>();
        if (!layout || !layout->IsWorking()) break;
        root = parent;
    }
    return *root;
}

void Layouts::ArrangeMarked() {
    // Arranging one layout may change another, for example if a text gets more space. The number of rounds is limited,
    // since two layouts might never agree.
    for (int round = 0; !marked.empty() && round < 8; ++round) {
        std::vector<Ref<Rectangle>> roots;
        for (auto& one : std::exchange(marked, {})) {
            if (!one) continue;
            one->marked = false;
            Ref<Rectangle> root = &RootOf(*one);
            if (std::ranges::find(roots, root) == roots.end()) roots.push_back(root);
        }
        for (auto& root : roots)
            if (root) Arrange(*root);
    }
}

void Layouts::Arrange(Rectangle& root) {
    bool outer = std::exchange(arranging, true);
    for (int axis : {0, 1}) ArrangeAxis(root, axis);  // heights may depend on widths, but not the reverse
    arranging = outer;
}

void Layouts::ArrangeAxis(Rectangle& rectangle, int axis) {
    if (!rectangle.Owner().IsActive()) return;
    for (std::size_t i = 0; i < rectangle.Owner().Components().size(); ++i) {
        auto* component = rectangle.Owner().Components()[i];
        if (auto* arranger = dynamic_cast<IArranger*>(component); arranger && component->IsWorking())
            arranger->Arrange(axis);
    }
    for (std::size_t i = 0; i < rectangle.Owner().Children().size(); ++i)
        if (auto* child = Rectangle::Of(rectangle.Owner().Children()[i])) ArrangeAxis(*child, axis);
}
