#pragma once

#include "engine/sound/SoundEvent.h"
#include "engine/ui/pointer/PointerEvents.h"

class Button;

/// Plays a sound when the object is pressed, unless the finger goes on to scroll a list.
class PressSound : public Component, public IPointerDown {
public:
    SoundEvent sound;  ///< empty: the usual tap

    void OnCreate() override;
    void OnPointerDown(PointerEvent&) override;

    FIELDS(PressSound, sound)

private:
    static constexpr float maxYDelta = 5;  // pixels
    Routine PlayUnlessDragged(float pressedY);

    Ref<Button> button;
};
