#pragma once

#include "engine/ui/Rectangle.h"
#include "engine/world/Component.h"

/// A bar that shows a number by its length.
class Slider : public Component {
public:
    float Value() const { return value; }
    void SetValue(float);
    float Min() const { return min; }
    float Max() const { return max; }
    void SetRange(float min, float max);

    void OnCreate() override { Show(); }

private:
    void Show();

    float value = 0, min = 0, max = 1;
    Ref<Rectangle> fill;  // stretched from the left end to the value

public:
    FIELDS(Slider, value, fill)
};
