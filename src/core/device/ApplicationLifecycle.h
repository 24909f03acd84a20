#pragma once

#include <functional>

#include "engine/base/Signal.h"
#include "engine/world/Component.h"

/// Tells when the player leaves the game and when he is back, whether its window lost the focus or went away.
class ApplicationLifecycle : public Component {
public:
    /// `onPause` hears true when the game pauses, and each change once.
    Handle Subscribe(std::function<void(bool paused)> onPause);
    /// `action` runs in every frame.
    Handle SubscribeUpdate(std::function<void()> action) { return onUpdate.Subscribe(std::move(action)); }

    void OnFrame() override { onUpdate.Raise(); }
    void OnPause(bool paused) override { onPauseEvents.Raise(paused); }
    void OnFocus(bool focused) override { onPauseEvents.Raise(!focused); }

private:
    Signal<bool> onPauseEvents;
    Signal<> onUpdate;
};
