#pragma once

#include "engine/ui/pointer/PointerEvents.h"
#include "engine/world/Event.h"

/// A switch that is on or off.
class Toggle : public Component, public IPointerClick, public ISubmit {
public:
    Event onChange;  ///< raised with the new value if it has changed

    bool Value() const { return value; }
    void SetValue(bool wanted) {
        if (std::exchange(value, wanted) == wanted) return;
        Show();
        onChange.Raise(value);
    }

    void OnPointerClick(PointerEvent&) override { OnSubmit(); }
    void OnSubmit() override { SetValue(!value); }
    void OnCreate() override { Show(); }

private:
    void Show() {
        if (on) on->SetActive(value);
        if (off) off->SetActive(!value);
    }
    bool value = false;
    Ref<Object> on, off;  // objects that are shown when it is on, and when it is off

public:
    FIELDS(Toggle, value, on, off, onChange)
};
