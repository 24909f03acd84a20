/*
 * Reads, sets and packs the time stamp in `miscData`.
 */
#include "online/sync/SyncStateHelper.h"

#include "settings/balance/DataReader.h"
#include "state/records/PlayerState.h"

SyncStateHelper::EstimateResult SyncStateHelper::Estimate(const PlayerState& local,
                                                          const std::optional<PlayerState>& remote) {
    // With stamps 500 and 500, the local state wins; the remote one needs at least 501.
    bool isBehind = remote && local.miscData.stateTimeStamp < remote->miscData.stateTimeStamp;
    return isBehind ? EstimateResult::RemoteNewer : EstimateResult::LocalNewer;
}

void SyncStateHelper::SetUpdateTimeStamp(PlayerState& state, std::int64_t time) {
    state.miscData.stateTimeStamp = time;
}

std::pair<std::string, Value> SyncStateHelper::GetTimeStampKPV(const PlayerState& state) {
    // The stamp has no record of its own, so the rest of `miscData` goes along.
    return {"miscData", DataReader::Write(state.miscData)};
}
