#pragma once

#include "engine/ui/Rectangle.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "engine/world/Event.h"

/// A button. It shrinks at once when it is pressed, and springs back. If it can't be used, it shakes from side to side
/// instead.
///
///     Button: {onClick: Shop.Open}
///
/// Set `sleep` for a button that costs the player something, in a popup that opens by itself. Otherwise, the player
/// might press it by accident while trying to tap something behind the popup.
class Button : public Component, public IPointerDown, public IPointerUp, public IPointerClick, public ISubmit {
public:
    Event onClick;
    Event onRefused;  ///< raised by a tap while the button isn't interactable
    bool interactable = true;
    bool shrinksWhenPressed = true;  ///< shrinks when pressed; false if something else shows the press
    float sleep = 0;                 ///< ignores touches for so many seconds after it has appeared

    void Click();
    bool IsAsleep() const;

    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override;
    void OnPointerClick(PointerEvent&) override;
    void OnSubmit() override { Click(); }
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

    FIELDS(Button, onClick, shrinksWhenPressed, sleep)
    CALLS(Click)

private:
    void Show() const;
    double wakesAt = 0;      // real time from which it takes touches
    bool wasAsleep = false;  // whether the finger came down before that
    bool isDown = false;
    float pressed = 0, speed = 0;  // how far the button is down (0 at rest, 1 under the finger), and its speed
    float refusing = 0;            // set to 1 when the button is pressed but can't be used, then returns to 0
};
