#pragma once

#include "core/Constants.h"
#include "core/loading/InitializationService.h"

/// Loads the ConstantGameSettings and the assets that belong to them. All later stages use these.
class ResourceLoading : public InitializationService {
public:
    std::string Title() const override { return "Services.ResourceLoading"; }
    std::string StageName() const override { return Constants::Statistic::LoadingStages::resources; }
    bool CanParallel() const override { return true; }
    Routine Init(InitializationSharedData&, Process) override;
};
