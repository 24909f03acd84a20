#pragma once

#include "engine/Engine.h"
#include "engine/system/Device.h"
#include "engine/world/Scenes.h"

namespace RozizuzuZizizod {

/// The buttons of the squad road when it runs as a game of its own.
class UIManager : public Component {
public:
    /// Replaces all open scenes by the scene whose name is `index`.
    void SceneLoad(const std::string& index) { Engine::Scenes().LoadNow(std::string(index)); }
    void Exit() { Engine::Device().wantsToQuit = true; }
    void Reload() {
        if (auto* active = Engine::Scenes().Active()) SceneLoad(active->Name());
    }

    FIELDS(UIManager)
    CALLS(SceneLoad, Exit, Reload)
};

}  // namespace RozizuzuZizizod
