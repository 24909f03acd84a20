#pragma once

#include "engine/ui/Rectangle.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "engine/world/Event.h"

/// Something to press. It gives way under the finger at once and springs back; one that can't be pressed shakes its
/// head.
///
///     Button: {onClick: Shop.Open}
class Button : public Component, public IPointerDown, public IPointerUp, public IPointerClick, public ISubmit {
public:
    Event onClick;
    bool interactable = true;
    bool givesWay = true;  ///< off where something else shows the press

    void Click();

    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override;
    void OnPointerClick(PointerEvent&) override { Click(); }
    void OnSubmit() override { Click(); }
    void OnFrame() override;
    void OnDisable() override;

    FIELDS(Button, onClick, interactable, givesWay)
    CALLS(Click)

private:
    void Show() const;
    bool isDown = false;
    float pressed = 0, speed = 0;  // how far it gives way: 0 at rest, 1 under the finger
    float refusing = 0;            // 1 when it is pressed in vain, 0 at rest
};
