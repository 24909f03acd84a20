#pragma once

#include "engine/ui/pointer/PointerEvents.h"
#include "engine/world/Event.h"

/// Answers the touch itself, without waiting for the release.
class PointerDownButton : public Component, public IPointerDown {
public:
    Event OnPointerDownEvent;
    void OnPointerDown(PointerEvent&) override { OnPointerDownEvent.Raise(); }
    FIELDS(PointerDownButton, OnPointerDownEvent)
};

/// A click for code to listen to, on something that doesn't look pressed.
class PointerClickHandler : public Component, public IPointerClick {
public:
    Signal<> OnClick;
    void OnPointerClick(PointerEvent&) override { OnClick.Raise(); }
    FIELDS(PointerClickHandler)
};
