#pragma once

#include <functional>

#include "engine/world/Object.h"

/// Shows a message, and a button that closes it.
class InfoPopup : public Component {
public:
    std::function<void()> onDoneCallback;

    void HandleClose();

    FIELDS(InfoPopup)
    CALLS(HandleClose)
};
