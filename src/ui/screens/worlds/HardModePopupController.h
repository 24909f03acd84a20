#pragma once

#include <functional>

#include "engine/world/Object.h"

/// Introduces hard mode, once, and offers to switch to it.
class HardModePopupController : public Component {
public:
    std::function<void()> toggleHardMode;

    void HandleSwitchToHardMode();
    void HandleClose();

    FIELDS(HardModePopupController)
    CALLS(HandleSwitchToHardMode, HandleClose)
};
