#pragma once

#include <functional>
#include <optional>

#include "core/time/Standstill.h"
#include "engine/world/Object.h"

class Tween;

/// Belongs on the root object of every popup's scene. The popup opens each time this component is enabled, and gets the
/// key presses while it is the topmost one. The game's clock stands still while it is open, unless `stopsClock` is
/// false.
///
///     Popup: {window: Window, mainButton: Take, closeButton: Close}
class Popup : public Component {
public:
    /// The popup that was opened last and isn't closed yet, or nullptr.
    static Popup* Top();
    /// Whether the player has just released the key for "Submit", "Cancel" or "Pause", and this popup may react to it.
    bool WasChosen(std::string_view button) const;

    /// Fades the window out, closes its scene, and then calls `after`. Further calls do nothing.
    void Close(std::function<void()> after = {});
    /// Like Close, but waits for `closing`, an animation that the popup has started itself.
    void CloseAfter(Tween closing, std::function<void()> after = {});
    bool IsClosing() const { return isClosing; }
    void LetClockRun() { standstill.reset(); }  ///< until the popup is opened again
    void HandleClose() { Close(); }

    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

    /// The Return key taps `mainButton`, the Escape key `closeButton`. Neither may be a button that spends or gives up
    /// something.
    Ref<Object> mainButton, closeButton;

private:
    Routine Announce();

    Ref<Object> window;
    bool spring = true;  // if false, the popup has its own animations, and Close() doesn't wait for one
    bool stopsClock = true;
    std::optional<Standstill> standstill;
    bool isClosing = false;
    // The frame in which this became the topmost popup; earlier key presses aren't meant for it.
    std::int64_t keysAfter = 0;

public:
    FIELDS(Popup, window, spring, stopsClock, mainButton, closeButton)
    CALLS(HandleClose)
};
