#pragma once

#include "core/Constants.h"
#include "core/loading/InitializationService.h"

/// Reads the player's state from the device, and takes over a newer one from the hosted database if the player is
/// signed in. If the save on the device is damaged and the database doesn't replace it, the game doesn't start.
class PlayerStateLoad : public InitializationService {
public:
    std::string Title() const override { return "Services.PlayerStateLoad"; }
    std::string StageName() const override { return Constants::Statistic::LoadingStages::read_user_state; }
    std::string Advice() const override;
    Routine Init(InitializationSharedData&, Process) override;

private:
    bool isRead = false;
};
