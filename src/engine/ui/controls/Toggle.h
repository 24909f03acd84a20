#pragma once

#include "engine/ui/pointer/PointerEvents.h"
#include "engine/world/Event.h"

/// A switch that is on or off.
class Toggle : public Component, public IPointerClick, public ISubmit {
public:
    Event onChange;  ///< with the new value, only when it is a new one
    bool interactable = true;

    bool Value() const { return value; }
    void SetValue(bool wanted) {
        if (std::exchange(value, wanted) == wanted) return;
        Show();
        onChange.Raise(value);
    }

    void OnPointerClick(PointerEvent&) override { OnSubmit(); }
    void OnSubmit() override {
        if (interactable) SetValue(!value);
    }
    void OnCreate() override { Show(); }

private:
    void Show() {
        if (on) on->SetActive(value);
        if (off) off->SetActive(!value);
    }
    bool value = false;
    Ref<Object> on, off;  // what is seen in each state

public:
    FIELDS(Toggle, value, on, off, interactable, onChange)
};
