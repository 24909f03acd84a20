#pragma once

#include "engine/ui/pointer/PointerEvents.h"
#include "engine/world/Event.h"

/// Raises its event as soon as the finger touches it, without waiting for the release. No scene of the game uses it.
class PointerDownButton : public Component, public IPointerDown {
public:
    Event OnPointerDownEvent;
    void OnPointerDown(PointerEvent&) override { OnPointerDownEvent.Raise(); }
    FIELDS(PointerDownButton, OnPointerDownEvent)
};

/// Tells code about clicks on an object that, unlike a Button, shouldn't look pressed.
class PointerClickHandler : public Component, public IPointerClick {
public:
    Signal<> OnClick;
    void OnPointerClick(PointerEvent&) override { OnClick.Raise(); }
    FIELDS(PointerClickHandler)
};
