#pragma once

#include "core/loading/InitializationService.h"

/// Fills the registry with what the stages before it have found.
class RuntimeInitialization : public InitializationService {
public:
    std::string Title() const override { return "Services.RuntimeInitialization"; }
    bool WaitAllAsync() const override { return true; }
    Routine Init(InitializationSharedData&, Process) override;

    /// Completes the player's state for this balance, and builds the services on both.
    static void Fill(InitializationSharedData&);
};
