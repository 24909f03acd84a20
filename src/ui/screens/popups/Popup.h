#pragma once

#include <functional>
#include <optional>

#include "core/time/Standstill.h"
#include "engine/world/Object.h"

class Tween;

/// Belongs on the root object of every popup's scene. The popup opens each time this is enabled, and gets the key
/// presses while it is the topmost one. The game's clock stands while it is open.
///
///     Popup: {window: Window, mainButton: Take, closeButton: Close}
class Popup : public Component {
public:
    /// The popup that was opened last and isn't closed yet, or nullptr.
    static Popup* Top();
    /// Whether the key for "Submit", "Cancel" or "Pause" was just released and is meant for this popup.
    bool WasChosen(std::string_view button) const;

    /// Fades the window and closes its scene; then calls `after`. Only the first call counts.
    void Close(std::function<void()> after = {});
    /// Like Close, but waits for `closing`, an animation of the popup's own that has just been started.
    void CloseAfter(Tween closing, std::function<void()> after = {});
    bool IsClosing() const { return isClosing; }
    void HandleClose() { Close(); }

    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

    /// Return taps `mainButton`, Escape `closeButton`. Don't name a button that spends something or gives something up.
    Ref<Object> mainButton, closeButton;

private:
    Routine Announce();

    Ref<Object> window;
    bool spring = true;  // false: the popup has animations of its own, and Close() doesn't wait for one
    bool stopsClock = true;
    std::optional<Standstill> standstill;
    bool isClosing = false;
    std::int64_t keysAfter = 0;  // frame when it came to the top: earlier keys aren't for it

public:
    FIELDS(Popup, window, spring, stopsClock, mainButton, closeButton)
    CALLS(HandleClose)
};
