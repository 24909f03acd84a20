#include "online/sync/FirebaseDataSyncAdapter.h"

#include <algorithm>

#include "core/time/TimeUtils.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Guarded.h"
#include "engine/base/Number.h"
#include "engine/system/Preferences.h"
#include "online/account/FirebaseAccount.h"
#include "online/sync/SyncDataMerger.h"
#include "online/sync/SyncStateHelper.h"
#include "settings/balance/DataReader.h"
#include "state/records/PlayerState.h"
#include "state/saving/PlayerStateFile.h"

using Node = FirebaseAccount::DatabaseRef;

namespace {

struct Copy {
    std::optional<PlayerState> state;  ///< nothing when the database has none
    std::string version;
};

/// The last upload of this device. Its answer may never have come, so nobody knows which of the two stamps is there.
struct Upload {
    std::int64_t stamp = 0, replaced = 0;
    FIELDS(Upload, stamp, replaced)
};

}  // namespace

static constexpr const char* uploadKey = "LastUpload";

static Task<Copy> ReadCopy(Node node) {
    auto read = co_await node.database->Read(node.path);
    if (node.path != FirebaseAccount::userDatabaseRef.path) throw Error("the player has become another user");
    Copy copy{.state = {}, .version = read.version};
    if (!read.json.empty()) copy.state = ReadPlayerState(read.json, "the hosted copy of the player's state");
    co_return copy;
}

static Upload LastUpload() try {
    return DataReader::Deserialize<Upload>(Engine::Preferences().Text(uploadKey, "{}"), uploadKey);
} catch (...) {
    return {};  // the stamps alone decide
}

/// The copy is neither what this device uploaded last nor what it found there before. So it comes from another device,
/// also when the clock of that one is behind and its stamp looks older.
static bool IsUnseen(const PlayerState& copy, const PlayerState& state) {
    auto last = LastUpload();
    auto stamp = copy.miscData.stateTimeStamp;
    return last.stamp == state.miscData.stateTimeStamp && stamp != last.stamp && stamp > last.replaced;
}

/// The stamps of two users say nothing of each other: a device that has just become his never overwrites his copy.
static bool IsNewer(const std::optional<PlayerState>& copy, const PlayerState& state) {
    if (!copy) return false;
    return FirebaseAccount::HasStateOfAnotherUser() || IsUnseen(*copy, state) ||
           SyncStateHelper::Estimate(state, copy) == SyncStateHelper::EstimateResult::RemoteNewer;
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

/// Before the upload, whose answer may get lost: the device would take its own copy there for a newer one, and undo
/// what the player has done since. A device that can't keep the stamp, on a full disk, does find the newer copy at its
/// next start.
static void Stamp(PlayerState& state, const Copy& replaced) {
    SyncStateHelper::SetUpdateTimeStamp(state, NextStamp(state));
    Upload upload{state.miscData.stateTimeStamp, replaced.state ? replaced.state->miscData.stateTimeStamp : 0};
    Guarded("the stamp of the upload", [&] { Engine::Preferences().Set(uploadKey, DataReader::Serialize(upload)); });
}

Routine FirebaseDataSyncAdapter::Download(const PlayerState& state, TakeOver takeOver) {
    auto copy = co_await ReadCopy(FirebaseAccount::userDatabaseRef);
    if (IsNewer(copy.state, state)) takeOver(*copy.state);
    if (FirebaseAccount::HasStateOfAnotherUser() && SavePlayerState(state)) FirebaseAccount::StateIsHisNow();
}

Routine FirebaseDataSyncAdapter::Sync(PlayerState& state, TakeOver takeOver) {
    if (!IsReady()) throw Error("Sync failed");
    Node node = FirebaseAccount::userDatabaseRef;
    for (int tries = 0; tries < 5; ++tries) {
        auto copy = co_await ReadCopy(node);
        Value changes = Value::Map();
        if (IsNewer(copy.state, state))
            takeOver(*copy.state);
        else
            changes = SyncDataMerger::Diff(state, copy.state ? &*copy.state : nullptr);
        Stamp(state, copy);
        bool isKept = SavePlayerState(state);
        if (isKept && node.path == FirebaseAccount::userDatabaseRef.path) FirebaseAccount::StateIsHisNow();
        auto stamp = SyncStateHelper::GetTimeStampKPV(state);
        changes.Set(stamp.first, std::move(stamp.second));
        // One request for all: no device ever finds a copy that is half new.
        bool isUploaded = co_await node.database->Update(node.path, std::move(changes.AsMap()), copy.version);
        if (isUploaded) co_return;  // else another device was faster, and its copy comes first
    }
    throw Error("other devices keep changing the copy");
}

Routine FirebaseDataSyncAdapter::ForceErase() {
    auto& node = FirebaseAccount::userDatabaseRef;
    if (!node) co_return;
    Value::Map nothing;
    for (auto& name : SyncDataMerger::GetControlledKeys()) nothing.push_back({name, Value()});
    co_await node.database->Update(node.path, std::move(nothing));
}
