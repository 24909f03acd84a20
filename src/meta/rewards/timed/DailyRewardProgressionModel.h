#pragma once

#include <optional>

#include "core/events/ReactiveProperty.h"
#include "settings/balance/DailyRewardBalanceData.h"
#include "state/currencies/CommonRewardModel.h"

struct PlayerState;

/// How far the player has come in a progression of daily rewards.
class DailyRewardProgressionModel {
public:
    DailyRewardProgressionModel(const DailyRewardProgressionBalanceData&, PlayerState&);
    DailyRewardProgressionModel(const DailyRewardProgressionModel&) = delete;

    ReactiveProperty<int> CurrentStepNumber;  ///< index of the next reward to claim; saved when it changes
    const DailyRewardProgressionBalanceData* CurrentProgression;
    /// The reward for that day; empty when its chest can't be rolled.
    std::optional<CommonRewardModel> CurrentRewardModel;

    void ChangeProgression(const DailyRewardProgressionBalanceData&, int step = 0);

private:
    void UpdateReward();

    PlayerState& m_playerState;
};
