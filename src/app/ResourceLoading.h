#pragma once

#include "core/Constants.h"
#include "core/loading/InitializationService.h"

/// Loads the basic assets that all others need.
class ResourceLoading : public InitializationService {
public:
    std::string Title() const override { return "Services.ResourceLoading"; }
    std::string StageName() const override { return Constants::Statistic::LoadingStages::resources; }
    bool CanParallel() const override { return true; }
    Routine Init(InitializationSharedData&, Process) override;
};
