/*
 * Ties the step number to the saved state and to the reward of that day. A change of
 * `CurrentStepNumber` runs the callback from the constructor, which saves the step and then
 * rebuilds the reward from `CurrentProgression`. That pointer must therefore be set before the
 * step is changed.
 */
#include "meta/rewards/timed/DailyRewardProgressionModel.h"

#include "state/records/PlayerState.h"

DailyRewardProgressionModel::DailyRewardProgressionModel(const DailyRewardProgressionBalanceData& progression,
                                                         PlayerState& playerState)
    : CurrentStepNumber(playerState.economyData->dailyRewardData.currentProgressionStep),
      CurrentProgression(&progression),
      m_playerState(playerState) {
    CurrentStepNumber.Subscribe(
        [this](int step) {
            m_playerState.economyData->dailyRewardData.currentProgressionStep = step;
            UpdateReward();
        },
        true);
}

void DailyRewardProgressionModel::ChangeProgression(const DailyRewardProgressionBalanceData& progression, int step) {
    CurrentProgression = &progression;
    if (step == CurrentStepNumber.Value())
        CurrentStepNumber.RaiseCallbacks();  // the step is the same, but its reward may have changed
    else
        CurrentStepNumber.SetValue(step);
}

void DailyRewardProgressionModel::UpdateReward() {
    auto day = std::size_t(CurrentStepNumber.Value());
    // A negative step becomes a huge unsigned number, so this one comparison rejects both ends. A
    // rejected step leaves the previous reward in place.
    if (day < CurrentProgression->elements.size()) CurrentRewardModel.emplace(CurrentProgression->elements[day]);
}
