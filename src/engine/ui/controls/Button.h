#pragma once

#include "engine/ui/Rectangle.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "engine/world/Event.h"

/// Something to press. It shrinks under the finger at once and springs back; one that can't be pressed shakes from side
/// to side.
///
///     Button: {onClick: Shop.Open}
///
/// Set `sleep` for a button that spends something in a popup that opens by itself: the player's thumb may already be on
/// its way to what was there before.
class Button : public Component, public IPointerDown, public IPointerUp, public IPointerClick, public ISubmit {
public:
    Event onClick;
    bool interactable = true;
    bool givesWay = true;  ///< whether it shrinks; off where something else shows the press
    float sleep = 0;       ///< fingers can't press it for so many seconds after it has appeared

    void Click();

    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override;
    void OnPointerClick(PointerEvent&) override;
    void OnSubmit() override { Click(); }
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

    FIELDS(Button, onClick, interactable, givesWay, sleep)
    CALLS(Click)

private:
    void Show() const;
    double wakesAt = 0;      // in real time
    bool wasAsleep = false;  // when the finger came down
    bool isDown = false;
    float pressed = 0, speed = 0;  // how far it is pressed in: 0 at rest, 1 under the finger
    float refusing = 0;            // 1 when it is pressed in vain, 0 at rest
};
