#pragma once

#include "core/Constants.h"
#include "core/loading/InitializationService.h"

/// Signs the player in at our servers. Without a server the game works on the device alone.
class SignIn : public InitializationService {
public:
    std::string Title() const override { return "Services.FirebaseAccount"; }
    std::string StageName() const override { return Constants::Statistic::LoadingStages::auth; }
    Routine Init(InitializationSharedData&, Process) override;
};
