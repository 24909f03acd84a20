#pragma once

#include <optional>

#include "core/events/ReactiveProperty.h"
#include "settings/balance/DailyRewardBalanceData.h"
#include "state/currencies/CommonRewardModel.h"

struct PlayerState;

/// The player's position in the progression of daily rewards.
class DailyRewardProgressionModel {
public:
    DailyRewardProgressionModel(const DailyRewardProgressionBalanceData&, PlayerState&);
    DailyRewardProgressionModel(const DailyRewardProgressionModel&) = delete;

    ReactiveProperty<int> CurrentStepNumber;  ///< index of the next day to claim; changes are saved
    const DailyRewardProgressionBalanceData* CurrentProgression;
    std::optional<CommonRewardModel> CurrentRewardModel;  ///< for that day; nothing when its chest can't be rolled

    void ChangeProgression(const DailyRewardProgressionBalanceData&, int step = 0);

private:
    void UpdateReward();

    PlayerState& m_playerState;
};
