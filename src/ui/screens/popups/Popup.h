#pragma once

#include <functional>

#include "engine/world/Object.h"

class Tween;

/// On the root of every popup's scene. It opens each time it is switched on, and takes the keys while it lies on top.
///
///     Popup: {window: Window, mainButton: Take, closeButton: Close}
class Popup : public Component {
public:
    /// The one that was opened last and hasn't gone yet, or nullptr.
    static Popup* Top();
    /// Whether the key for "Submit", "Cancel" or "Pause" was just let go, and is meant for this popup.
    bool WasChosen(std::string_view button) const;

    /// The window fades, its scene closes, the game's clock goes on; then `after` is called. Only the first call
    /// counts.
    void Close(std::function<void()> after = {});
    /// The same with a closing of its own, which has just been started.
    void CloseAfter(Tween closing, std::function<void()> after = {});
    bool IsClosing() const { return isClosing; }
    void HandleClose() { Close(); }

    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

    /// Return taps the one, Escape the other. Name none that spends something, and none that gives something up.
    Ref<Object> mainButton, closeButton;

private:
    Routine Announce();

    Ref<Object> window;
    bool spring = true;  // false: the popup moves by itself, and Close() is done at once
    bool isClosing = false;
    std::int64_t keysAfter = 0;  // a frame: the key that opened it doesn't also answer it

public:
    FIELDS(Popup, window, spring, mainButton, closeButton)
    CALLS(HandleClose)
};
