#pragma once

#include "engine/ui/Rectangle.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "engine/world/Event.h"

/// Shows a number by the place of its handle and the width of its fill. When it isn't interactable, it is a progress
/// bar.
class Slider : public Component, public IPointerDown, public IDrag, public IMove {
public:
    Event onChange;  ///< with the new value, only when it is a new one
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
    bool whole = false;   // only whole numbers
    Ref<Rectangle> fill;  // from the left end to the value
    Ref<Rectangle> handle;

public:
    FIELDS(Slider, value, min, max, whole, fill, handle, interactable, onChange)
};
