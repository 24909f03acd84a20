#pragma once

#include <optional>

#include "core/events/ReactiveProperty.h"
#include "settings/balance/DailyRewardBalanceData.h"
#include "state/currencies/CommonRewardModel.h"

struct PlayerState;

/// Where the player stands on his walk through the days.
class DailyRewardProgressionModel {
public:
    DailyRewardProgressionModel(const DailyRewardProgressionBalanceData&, PlayerState&);
    DailyRewardProgressionModel(const DailyRewardProgressionModel&) = delete;

    ReactiveProperty<int> CurrentStepNumber;  ///< the next day to claim, from 0; the saved state follows it
    const DailyRewardProgressionBalanceData* CurrentProgression;
    std::optional<CommonRewardModel> CurrentRewardModel;  ///< of that day; none when its chest can't be rolled

    void ChangeProgression(const DailyRewardProgressionBalanceData&, int step = 0);

private:
    void UpdateReward();

    PlayerState& m_playerState;
};
