#pragma once

#include "app/InitializationService.h"
#include "core/Constants.h"

/// Reads the player's state from the device, and a newer one from the hosted database when the player is signed in.
class PlayerStateLoad : public InitializationService {
public:
    std::string Title() const override { return "Services.PlayerStateLoad"; }
    std::string StageName() const override { return Constants::Statistic::LoadingStages::read_user_state; }
    Routine Init(InitializationSharedData&, Process) override;
};
