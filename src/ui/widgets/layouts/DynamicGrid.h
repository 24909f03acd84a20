#pragma once

#include <vector>

#include "engine/world/Template.h"

/// A grid whose last row is filled up with placeholders.
class DynamicGrid : public Component {
public:
    void AddChild(Object&);
    /// Removes and destroys the child.
    void RemoveChild(Object&);
    void UpdatePlaceholders();

    void OnCreate() override;
    void OnStart() override;

private:
    std::shared_ptr<Template> prefPlaceholder;
    int numberOfColumns = 5;
    std::vector<Ref<Object>> children, placeholders;

public:
    FIELDS(DynamicGrid, prefPlaceholder, numberOfColumns)
};
