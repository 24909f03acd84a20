#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/flow/Routine.h"

class ConstantGameSettings;
class GameSettings;
struct PlayerState;

/// Data that the stages of the start pass to each other.
struct InitializationSharedData {
    std::shared_ptr<ConstantGameSettings> constantGameSettings;
    std::shared_ptr<GameSettings> gameSettings;
    std::shared_ptr<PlayerState> playerState;
    /// Called when the services of `Runtime` exist.
    std::vector<std::function<void(InitializationSharedData&)>> afterRuntimeInit;
};

/// One stage of starting the game.
class InitializationService {
public:
    virtual ~InitializationService() = default;

    /// For example "Services.SettingsLoader". Used in the log, and in the message when the stage fails.
    virtual std::string Title() const = 0;
    /// The name under which the stage's duration is reported. Read when the stage has ended; if it is empty, nothing is
    /// reported.
    virtual std::string StageName() const { return {}; }
    /// Tells the player what to do when the stage has failed. Empty if there is no advice.
    virtual std::string Advice() const { return {}; }
    /// If true, the stage begins only when all earlier parallel stages have ended.
    virtual bool WaitAllAsync() const { return false; }
    /// If true, the following stages don't wait for this one.
    virtual bool CanParallel() const { return false; }

    /// Reports the stage's progress, from 0 to 1, and what it is doing.
    using Process = std::function<void(const std::string& text, float progress)>;
    /// Does the work. An exception ends the start.
    virtual Routine Init(InitializationSharedData& data, Process onProcess) = 0;
};
