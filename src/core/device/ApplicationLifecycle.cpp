/*
 * Passes pause events on to subscribers, but only when the state differs from the last one that
 * this subscriber was told.
 */
#include "core/device/ApplicationLifecycle.h"

#include <optional>

Handle ApplicationLifecycle::Subscribe(std::function<void(bool)> onPause) {
    // Losing the focus and pausing raise the same signal, so true, true, false must become true,
    // false. The optional is empty at first, so the first event is passed on whatever its value.
    return onPauseEvents.Subscribe([onPause, lastPauseState = std::optional<bool>()](bool paused) mutable {
        if (std::exchange(lastPauseState, paused) != paused) onPause(paused);
    });
}
