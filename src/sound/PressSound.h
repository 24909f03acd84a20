#pragma once

#include "engine/sound/SoundEvent.h"
#include "engine/ui/pointer/PointerEvents.h"

class Button;

/// Plays a sound when the object is pressed, but not if the finger then scrolls a list.
class PressSound : public Component, public IPointerDown {
public:
    SoundEvent sound;  ///< if empty, the normal sound of a tap

    void OnCreate() override;
    void OnPointerDown(PointerEvent&) override;

    FIELDS(PressSound, sound)

private:
    static constexpr float maxYDelta = 5;  // in pixels; a finger that moves farther within a frame scrolls
    Routine PlayUnlessDragged(float pressedY);

    Ref<Button> button;
};
