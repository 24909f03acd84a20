#pragma once

#include "core/loading/InitializationService.h"

/// Starts the product analytics, for the player who has signed in.
class AmplitudeInitialize : public InitializationService {
public:
    std::string Title() const override { return "Services.AmplitudeInitialize"; }
    Routine Init(InitializationSharedData&, Process) override;
};

/// Starts to watch the frame rate.
class PerformanceService : public InitializationService {
public:
    std::string Title() const override { return "Services.PerformanceService"; }
    bool CanParallel() const override { return true; }
    Routine Init(InitializationSharedData&, Process) override;
};
