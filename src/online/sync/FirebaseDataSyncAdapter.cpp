#include "online/sync/FirebaseDataSyncAdapter.h"

#include <algorithm>

#include "core/time/TimeUtils.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/data/Document.h"
#include "online/account/FirebaseAccount.h"
#include "online/sync/SyncDataMerger.h"
#include "online/sync/SyncStateHelper.h"
#include "state/records/PlayerState.h"
#include "state/saving/PlayerStateFile.h"

using Node = FirebaseAccount::DatabaseRef;

static Task<> WriteRecord(const Node& node, const std::string& name, const Value& value) {
    return node.database->Write(node.path + "/" + name, WriteJson(value));
}

/// Nothing when the database has no copy.
static Task<std::optional<PlayerState>> ReadCopy(Node node) {
    std::string text = co_await node.database->Read(node.path);
    if (node.path != FirebaseAccount::userDatabaseRef.path) throw Error("the player has become another user");
    if (text.empty()) co_return std::nullopt;
    co_return ReadPlayerState(text, "the hosted copy of the player's state");
}

/// The stamps of two users say nothing of each other: a device that has just become his never overwrites his copy.
static bool IsNewer(const std::optional<PlayerState>& copy, const PlayerState& state) {
    if (copy && FirebaseAccount::HasStateOfAnotherUser()) return true;
    return SyncStateHelper::Estimate(state, copy) == SyncStateHelper::EstimateResult::RemoteNewer;
}

/// Later than the last one, also when that came from a device whose clock is ahead: it would take its old state for the
/// newer one.
static std::int64_t NextStamp(const PlayerState& state) {
    return std::max(TimeUtils::Now(), WrappingSum(state.miscData.stateTimeStamp, 1));
}

bool FirebaseDataSyncAdapter::IsReady() {
    if (!FirebaseAccount::fulled_initialized) Log::Info("DataSync m_externalReady == false");
    if (!FirebaseAccount::userDatabaseRef) Log::Info("DataSync InternalReady == false");
    return FirebaseAccount::fulled_initialized && FirebaseAccount::userDatabaseRef;
}

Routine FirebaseDataSyncAdapter::Download(const PlayerState& state, TakeOver takeOver) {
    auto copy = co_await ReadCopy(FirebaseAccount::userDatabaseRef);
    if (IsNewer(copy, state)) takeOver(*copy);
    if (FirebaseAccount::HasStateOfAnotherUser() && SavePlayerState(state)) FirebaseAccount::StateIsHisNow();
}

Routine FirebaseDataSyncAdapter::Sync(PlayerState& state, TakeOver takeOver) {
    if (!IsReady()) throw Error("Sync failed");
    Node node = FirebaseAccount::userDatabaseRef;
    auto copy = co_await ReadCopy(node);
    if (IsNewer(copy, state)) {
        takeOver(*copy);
    } else {
        std::vector<Task<>> writes;
        for (auto& [name, value] : SyncDataMerger::Diff(state, copy ? &*copy : nullptr))
            writes.push_back(WriteRecord(node, name, value));
        co_await WhenAll(writes);
    }
    // The stamp goes to the database last: a copy that was only half written mustn't count as newer. It goes to the
    // device before that, or what the player does next without a server would count as older. A device that can't keep
    // it, on a full disk, finds the newer copy at its next start.
    SyncStateHelper::SetUpdateTimeStamp(state, NextStamp(state));
    bool isKept = SavePlayerState(state);
    if (isKept && node.path == FirebaseAccount::userDatabaseRef.path) FirebaseAccount::StateIsHisNow();
    auto stamp = SyncStateHelper::GetTimeStampKPV(state);
    co_await WriteRecord(node, stamp.first, stamp.second);
}

Routine FirebaseDataSyncAdapter::ForceErase() {
    auto& node = FirebaseAccount::userDatabaseRef;
    if (!node) co_return;
    std::vector<Task<>> removals;
    for (auto& name : SyncDataMerger::GetControlledKeys())
        removals.push_back(node.database->Remove(node.path + "/" + name));
    co_await WhenAll(removals);
}
