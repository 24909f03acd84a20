#pragma once

#include <functional>

#include "engine/world/Object.h"

/// On the root of every popup's scene: its window springs up when the scene opens, and closes with it.
class Popup : public Component {
public:
    void OnCreate() override;
    void OnDestroy() override;
    /// The window fades, its scene closes, the game's clock goes on; then `after` is called.
    void Close(std::function<void()> after);
    void HandleClose() { Close({}); }

private:
    Ref<Object> window;
    bool isClosing = false;

public:
    FIELDS(Popup, window)
    CALLS(HandleClose)
};
