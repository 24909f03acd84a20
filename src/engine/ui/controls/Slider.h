#pragma once

#include "engine/ui/Rectangle.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "engine/world/Event.h"

/// Shows a number by the position of a handle and the width of a bar. If it isn't interactable, it serves as a progress
/// bar.
class Slider : public Component, public IPointerDown, public IDrag, public IMove {
public:
    Event onChange;  ///< raised with the new value if it has changed
    bool interactable = true;

    float Value() const { return value; }
    void SetValue(float);
    float Min() const { return min; }
    float Max() const { return max; }
    void SetRange(float min, float max);

    void OnPointerDown(PointerEvent& event) override { Follow(event); }
    void OnDrag(PointerEvent& event) override { Follow(event); }
    void OnStep(glm::vec2 direction) override;
    void OnCreate() override { Show(); }

private:
    void Follow(const PointerEvent&);
    void Show();

    float value = 0, min = 0, max = 1;
    bool whole = false;   // rounds the value to whole numbers
    Ref<Rectangle> fill;  // stretched from the left end to the value
    Ref<Rectangle> handle;

public:
    FIELDS(Slider, value, min, max, whole, fill, handle, interactable, onChange)
};
