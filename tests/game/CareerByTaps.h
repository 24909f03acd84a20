#pragma once

#include <functional>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "app/Game.h"
#include "engine/script/Script.h"
#include "support/DevelopmentServer.h"
#include "support/PlayersDevice.h"

/// A new player on his device, signed in at the development server. Scripts for him can use three more commands:
///
///     skip to far "{level: {current: 0}}"   # starts the game again with this save, or his `own`, changed like this
///     walk Left                             # taps this node of a squad road, and waits until the squad is there
///     finish                                # fights until the battle has ended, and returns to the menu
class CareerByTaps {
public:
    explicit CareerByTaps(bool inWindow = false);
    ~CareerByTaps();

    /// Throws at the first line of the script that fails.
    void Play(std::string_view script, std::string name = "script");
    /// Plays one of the scripts in tests/careers.
    void PlayFile(const std::string& name);
    /// The screens that were never shown. The others are all screens in content/screens, the tabs of the menu,
    /// the squad road and its result.
    std::set<std::string> ScreensNotMet() const;
    /// The scenes and tabs that are visible now.
    static std::set<std::string> Shown();

    std::function<void(Engine&)> step = [](Engine& engine) { engine.Frame(1 / 60.f); };
    std::vector<std::string> errors;  ///< errors that were logged
    PlayersDevice device;

private:
    Engine& Start();
    void Skip(Script&, const Script::Words&);

    Folder served;
    DevelopmentServer development{served.path};
    StartOptions options;
    std::optional<Game> game;
    std::string nextSave;
    std::set<std::string> met;
};
