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

/// A new player on his device, signed in at the development server. His scripts know three more words:
///
///     skip to far "{level: {current: 0}}"   # the game starts again from that save, or from his `own`, so changed
///     walk Left                             # taps that node of a squad road, and waits for the squad
///     finish                                # fights to the battle's end, whatever it is, and goes home
class CareerByTaps {
public:
    explicit CareerByTaps(bool inWindow = false);
    ~CareerByTaps();

    /// Throws at the first line of the script that fails.
    void Play(std::string_view script, std::string name = "script");
    /// Plays one of the scripts in tests/careers.
    void PlayFile(const std::string& name);
    /// Which of all screens were never shown: those of content/screens, the tabs of the menu, and the squad road with
    /// its result.
    std::set<std::string> ScreensNotMet() const;
    /// The scenes and tabs that are shown now.
    static std::set<std::string> Shown();

    std::function<void(Engine&)> step = [](Engine& engine) { engine.Frame(1 / 60.f); };
    std::vector<std::string> errors;  ///< errors in the log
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
