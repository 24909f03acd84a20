#pragma once

#include <functional>

#include "engine/world/Object.h"

/// Says something, and is closed.
class InfoPopup : public Component {
public:
    std::function<void()> onDoneCallback;

    void HandleClose();

    FIELDS(InfoPopup)
    CALLS(HandleClose)
};
