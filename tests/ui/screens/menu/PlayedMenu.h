#pragma once

#include "core/Runtime.h"
#include "engine/ui/graphics/Text.h"
#include "game/PlayedGame.h"
#include "state/records/PlayerState.h"

/// The game. Open() starts it, and waits until it shows the menu.
class PlayedMenu : public PlayedGame {
protected:
    /// `records` are parts of the save with which the game starts, in JSON without the outer braces.
    void Open(const std::string& records = {}) {
        if (!records.empty()) {
            test.reset();
            device->Write("preferences/PlayerState",
                          R"({"onboardingData": {"isOnboardingPassed": true}, )" + records + "}");
            Start();
        }
        Play("expect scene Main within 5\nwait 0.2");
    }

    template <class T>
    static T& The() {
        return *Engine::Scenes().FindFirst<T>(true);
    }
    /// Finds an object by its name, even if it is inactive. If several scenes have one, it is taken from the newest.
    static Object& Named(std::string_view name) {
        auto& scenes = Engine::Scenes().All();
        for (auto scene = scenes.rbegin(); scene != scenes.rend(); ++scene)
            for (auto* root : (*scene)->Roots())
                if (auto* found = root->name == name ? root : root->FindDeep(name)) return *found;
        throw Error("nothing is called " + std::string(name));
    }
    static std::string Says(std::string_view name) { return Named(name).FindInChildren<Text>()->Plain(); }
    static bool IsOpen(std::string_view scene) { return Engine::Scenes().IsOpen(scene); }
    static PlayerState& State() { return Runtime::PlayerState(); }
};
