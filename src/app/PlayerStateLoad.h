#pragma once

#include "core/Constants.h"
#include "core/loading/InitializationService.h"

/// Reads the player's state from the device, and a newer one from the hosted database when the player is signed in. One
/// of the two is enough to start.
class PlayerStateLoad : public InitializationService {
public:
    std::string Title() const override { return "Services.PlayerStateLoad"; }
    std::string StageName() const override { return Constants::Statistic::LoadingStages::read_user_state; }
    std::string Advice() const override;
    Routine Init(InitializationSharedData&, Process) override;

private:
    bool isRead = false;
};
