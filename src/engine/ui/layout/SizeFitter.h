#pragma once

#include "engine/ui/layout/Layout.h"

/// Sets the size of its object to what its text or layout needs.
class SizeFitter : public Component, public IArranger {
public:
    bool width = false, height = false;

    bool Fits(int axis) const { return IsWorking() && (axis ? height : width); }
    void Arrange(int axis) override {
        auto& rectangle = Rectangle::On(Owner());
        if (Fits(axis)) rectangle.SetLength(axis, SizeHintOf(rectangle, axis).preferred);
    }
    void OnEnable() override { Rectangle::On(Owner()).MarkLayout(); }

    FIELDS(SizeFitter, width, height)
};
