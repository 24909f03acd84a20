#pragma once

#include "engine/sound/SoundEvent.h"
#include "engine/ui/pointer/PointerEvents.h"

class Button;

/// Answers a finger that comes down on it, unless that is already on its way up or down a list.
class PressSound : public Component, public IPointerDown {
public:
    SoundEvent sound;  ///< none: the usual tap

    void OnCreate() override;
    void OnPointerDown(PointerEvent&) override;

    FIELDS(PressSound, sound)

private:
    static constexpr float maxYDelta = 5;  // pixels
    Routine PlayUnlessDragged(float pressedY);

    Ref<Button> button;
};
