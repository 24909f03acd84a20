#pragma once

#include <functional>

#include "engine/base/Signal.h"
#include "engine/world/Component.h"

/// Notifies subscribers when the game is paused, for example because its window has lost the focus, and when it is
/// resumed.
class ApplicationLifecycle : public Component {
public:
    /// `onPause` is called with true for a pause and false for its end.
    Handle Subscribe(std::function<void(bool paused)> onPause);
    /// `action` is called in every frame.
    Handle SubscribeUpdate(std::function<void()> action) { return onUpdate.Subscribe(std::move(action)); }

    void OnFrame() override { onUpdate.Raise(); }
    void OnPause(bool paused) override { onPauseEvents.Raise(paused); }
    void OnFocus(bool focused) override { onPauseEvents.Raise(!focused); }

private:
    Signal<bool> onPauseEvents;
    Signal<> onUpdate;
};
