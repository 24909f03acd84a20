#pragma once

#include "core/loading/InitializationService.h"

/// Starts the product analytics, with the player's id if the player is signed in.
class AmplitudeInitialize : public InitializationService {
public:
    std::string Title() const override { return "Services.AmplitudeInitialize"; }
    Routine Init(InitializationSharedData&, Process) override;
};

/// Starts measuring the frame rate.
class PerformanceService : public InitializationService {
public:
    std::string Title() const override { return "Services.PerformanceService"; }
    bool CanParallel() const override { return true; }
    Routine Init(InitializationSharedData&, Process) override;
};
