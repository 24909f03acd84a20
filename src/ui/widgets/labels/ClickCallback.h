#pragma once

#include <functional>

#include "engine/ui/pointer/PointerEvents.h"

/// Calls a function on a click, where no Button is needed.
class ClickCallback : public Component, public IPointerClick {
public:
    std::function<void()> callback;

    void OnPointerClick(PointerEvent&) override {
        if (auto call = callback) call();  // calls a copy, since the call may replace `callback`
    }

    FIELDS(ClickCallback)
};
