/*
 * Fills the last row of a grid with placeholders, recounting them after each child that is added
 * or removed. `children` holds just the real ones, and its size gives a new child its index, ahead
 * of the placeholders.
 */
#include "ui/widgets/layouts/DynamicGrid.h"

#include "engine/base/Log.h"
#include "ui/widgets/layouts/FlexibleGridLayoutGroup.h"
#include "ui/widgets/layouts/PopulateItems.h"

void DynamicGrid::OnCreate() {
    if (numberOfColumns < 1) Log::Error(Describe() + ": numberOfColumns has to be at least 1");
}

void DynamicGrid::OnStart() {
    auto& grid = *Owner().Find<FlexibleGridLayoutGroup>();
    grid.columns = numberOfColumns;
    grid.Refresh();
}

void DynamicGrid::AddChild(Object& child) {
    std::erase(children, nullptr);
    child.SetParent(&Owner(), Object::Keep::Local);
    child.SetSiblingIndex(int(children.size()));
    children.push_back(&child);
    UpdatePlaceholders();
}

void DynamicGrid::RemoveChild(Object& child) {
    child.Destroy();
    UpdatePlaceholders();
}

void DynamicGrid::UpdatePlaceholders() {
    std::erase(children, nullptr);
    // OnCreate only logs a bad column count, so this keeps the remainder below from dividing by
    // zero.
    if (numberOfColumns < 1) return;
    // With 3 columns, 4 children need 2 placeholders. For 6 children the inner part gives 3, which
    // the outer remainder turns into 0.
    int wanted = (numberOfColumns - int(children.size()) % numberOfColumns) % numberOfColumns;
    PopulateItems(std::size_t(wanted), *prefPlaceholder, placeholders, Owner());
}
