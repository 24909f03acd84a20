#pragma once

#include "core/loading/InitializationService.h"

/// Creates the services of `Runtime` from what the earlier stages have loaded.
class RuntimeInitialization : public InitializationService {
public:
    std::string Title() const override { return "Services.RuntimeInitialization"; }
    bool WaitAllAsync() const override { return true; }
    Routine Init(InitializationSharedData&, Process) override;

    /// Completes the player's state for this balance, and creates the services from both.
    static void Fill(InitializationSharedData&);
};
