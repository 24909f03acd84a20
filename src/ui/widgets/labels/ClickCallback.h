#pragma once

#include <functional>

#include "engine/ui/pointer/PointerEvents.h"

/// Hears a click for code that needs no button.
class ClickCallback : public Component, public IPointerClick {
public:
    std::function<void()> callback;

    void OnPointerClick(PointerEvent&) override {
        if (auto call = callback) call();  // a copy: it may put another in its place
    }

    FIELDS(ClickCallback)
};
