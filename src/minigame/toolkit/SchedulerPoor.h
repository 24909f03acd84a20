#pragma once

#include "engine/world/Component.h"
#include "minigame/toolkit/Channels.h"

namespace RozizuzuZizizod {

/// Timers that end with the road's scene: it lives under that scene's "Tools".
class SchedulerPoor : public Component {
public:
    static SchedulerPoor& Instance();
    /// Whatever its name says, it counts real time, and goes on under a popup.
    Unsubcriber AfterGameTime(float delay, std::function<void()> callback);

private:
    static inline Ref<SchedulerPoor> instance;
};

}  // namespace RozizuzuZizizod
