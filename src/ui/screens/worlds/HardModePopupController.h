#pragma once

#include <functional>

#include "ui/screens/rewards/VisualizeClaimHelper.h"

/// Introduces hard mode, once, and offers to switch to it. Shows what the player gets for winning its first world.
class HardModePopupController : public Component {
public:
    std::function<void()> toggleHardMode;

    void HandleSwitchToHardMode();
    void HandleClose();

    void OnStart() override;

private:
    std::shared_ptr<RewardPreviews> prefs;
    Ref<Object> prizes;
    SpawnedRewards shown;

public:
    FIELDS(HardModePopupController, prefs, prizes)
    CALLS(HandleSwitchToHardMode, HandleClose)
};
