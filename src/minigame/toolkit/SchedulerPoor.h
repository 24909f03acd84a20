#pragma once

#include "engine/world/Component.h"
#include "minigame/toolkit/Channels.h"

namespace RozizuzuZizizod {

/// Timers of the squad road. They end with its scene, since this component is on an object of that scene.
class SchedulerPoor : public Component {
public:
    static SchedulerPoor& Instance();
    /// Despite its name, it counts real time, so it goes on while a popup is open.
    Unsubcriber AfterGameTime(float delay, std::function<void()> callback);

private:
    static inline Ref<SchedulerPoor> instance;
};

}  // namespace RozizuzuZizizod
