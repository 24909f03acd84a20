#pragma once

#include "engine/flow/Tween.h"
#include "engine/ui/Rectangle.h"

class CollapseContainer;

/// One section of an accordion: a "Header" to tap, and the "Content" that it shows.
class CollapseItem : public Component {
public:
    bool Activated = true;
    Ref<::CollapseContainer> CollapseContainer;

    void Activate(bool value);
    void OnCreate() override;

    FIELDS(CollapseItem)

private:
    Ref<Rectangle> container, header, content;
    float contentHeight = 0;  // height of the whole section when it is open
    Tween resizing;
};

/// An accordion: one of its children is open, at first the first one.
class CollapseContainer : public Component {
public:
    /// Opens one section and closes all others. An index that doesn't exist closes them all.
    void Activate(int idx);
    void Activate(const CollapseItem&);

    void OnCreate() override;
    void OnStart() override { Activate(0); }

    FIELDS(CollapseContainer)

private:
    std::vector<Ref<CollapseItem>> child;
};
