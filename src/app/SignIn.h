#pragma once

#include "core/Constants.h"
#include "core/loading/InitializationService.h"

/// Finds out who the player is to our servers. Without them the game goes on alone.
class SignIn : public InitializationService {
public:
    std::string Title() const override { return "Services.FirebaseAccount"; }
    std::string StageName() const override { return Constants::Statistic::LoadingStages::auth; }
    Routine Init(InitializationSharedData&, Process) override;
};
