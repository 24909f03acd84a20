#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/flow/Routine.h"

class ConstantGameSettings;
class GameSettings;
struct PlayerState;

/// What the stages of the start hand to each other.
struct InitializationSharedData {
    std::shared_ptr<ConstantGameSettings> constantGameSettings;
    std::shared_ptr<GameSettings> gameSettings;
    std::shared_ptr<PlayerState> playerState;
    /// Run once the registry is filled.
    std::vector<std::function<void(InitializationSharedData&)>> afterRuntimeInit;
};

/// One stage of the start.
class InitializationService {
public:
    virtual ~InitializationService() = default;

    /// "Services.SettingsLoader": in the log, and in the message when it fails.
    virtual std::string Title() const = 0;
    /// Under which its duration is reported; empty: it isn't. Asked when it has ended.
    virtual std::string StageName() const { return {}; }
    /// What the player can do about it, once the stage has failed; empty: nothing is known.
    virtual std::string Advice() const { return {}; }
    /// Begins only when every earlier parallel stage has ended.
    virtual bool WaitAllAsync() const { return false; }
    /// The following stages don't wait for it.
    virtual bool CanParallel() const { return false; }

    /// Tells how far the stage is, from 0 to 1, and what it does.
    using Process = std::function<void(const std::string& text, float progress)>;
    /// Does the work. What it throws ends the start.
    virtual Routine Init(InitializationSharedData& data, Process onProcess) = 0;
};
