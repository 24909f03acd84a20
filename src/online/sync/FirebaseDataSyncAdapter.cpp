#include "online/sync/FirebaseDataSyncAdapter.h"

#include <fmt/format.h>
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
    std::optional<PlayerState> state;  ///< empty if the database doesn't contain a copy
    std::string version;
};

/// The time stamps of the state that this device uploaded last, and of the copy that it replaced. If the server's
/// answer was lost, the database can contain either of them, and `content` is empty.
struct Upload {
    std::int64_t stamp = 0, replaced = 0;
    std::string content;  // what ContentOf() returned for the uploaded state
    std::string user;     // missing in the records of older versions
    FIELDS(Upload, stamp, replaced, content, user)
};

}  // namespace

static constexpr const char* uploadKey = "LastUpload";
static constexpr const char* damagedKey = "PlayerState.damaged";

/// A copy that can't be read counts as missing, so that the next upload replaces it. Its text is kept on this device.
static std::optional<PlayerState> ReadHosted(const IJsonDatabase::Node& node) try {
    return ReadPlayerState(node.json, "the hosted copy of the player's state");
} catch (const std::exception& error) {
    // This isn't from the database. It can be the sign-in page of a hotel's network, for example.
    if (node.version.empty() || !node.json.starts_with('{')) throw;
    Log::Warning(fmt::format("{}; it is replaced, and kept as {}", error.what(), damagedKey));
    Engine::Preferences().Set(damagedKey, node.json);
    return {};
}

static Task<Copy> ReadCopy(Node node) {
    auto read = co_await node.database->Read(node.path);
    if (node.path != FirebaseAccount::userDatabaseRef.path) throw Error("the player has become another user");
    Copy copy{.state = {}, .version = read.version};
    if (!read.json.empty()) copy.state = ReadHosted(read);
    co_return copy;
}

/// An upload to another user's copy doesn't count. A server that has lost its data also makes the player a new user.
static Upload LastUpload() try {
    auto last = DataReader::Deserialize<Upload>(Engine::Preferences().Text(uploadKey, "{}"), uploadKey);
    return last.user.empty() || last.user == FirebaseAccount::userId ? last : Upload();
} catch (...) {
    return {};  // if this can't be read, only the time stamps of the two states are compared
}

/// Whether another device has written the copy after this device's last upload: its stamp isn't that of the upload, and
/// is later than that of the copy which the upload replaced. Comparing it with the stamp of `state` isn't enough, since
/// the other device's clock may be behind. If the server refused that upload, the copy is another device's even with
/// the same stamp: both have uploaded in the same millisecond.
static bool IsUnseen(const PlayerState& copy, const PlayerState& state, bool wasRefused) {
    auto last = LastUpload();
    auto stamp = copy.miscData.stateTimeStamp;
    bool isOwn = stamp == last.stamp && !wasRefused;
    return last.stamp == state.miscData.stateTimeStamp && !isOwn && stamp > last.replaced;
}

/// If the user has changed, the copy always counts as newer. The time stamps of different users can't be compared, and
/// the device still has the state of the old user.
static bool IsNewer(const std::optional<PlayerState>& copy, const PlayerState& state, bool wasRefused = false) {
    if (!copy) return false;
    return FirebaseAccount::HasStateOfAnotherUser() || IsUnseen(*copy, state, wasRefused) ||
           SyncStateHelper::Estimate(state, copy) == SyncStateHelper::EstimateResult::RemoteNewer;
}

/// The new time stamp must be later than the last one, even if that comes from a device whose clock is ahead.
/// Otherwise, that device would treat its own older state as the newer one. If the player has put a kept state back,
/// the last one is that of the copy.
static std::int64_t NextStamp(const PlayerState& state, std::int64_t ofCopy) {
    auto last = state.miscData.stateTimeStamp;
    return std::max(TimeUtils::Now(), WrappingSum(last == stampOfKeptState ? ofCopy : last, 1));
}

static std::string ContentOf(const PlayerState& state) {
    return std::to_string(std::hash<std::string>()(WriteJson(SyncDataMerger::GetSyncPartPlayerState(state))));
}

bool FirebaseDataSyncAdapter::IsUploaded(const PlayerState& state) {
    return !FirebaseAccount::HasStateOfAnotherUser() && LastUpload().content == ContentOf(state);
}

static void NoteUpload(const Upload& upload) {
    Guarded("the stamp of the upload", [&] { Engine::Preferences().Set(uploadKey, DataReader::Serialize(upload)); });
}

bool FirebaseDataSyncAdapter::IsReady() {
    if (!FirebaseAccount::fulled_initialized) Log::Info("DataSync m_externalReady == false");
    if (!FirebaseAccount::userDatabaseRef) Log::Info("DataSync InternalReady == false");
    return FirebaseAccount::fulled_initialized && FirebaseAccount::userDatabaseRef;
}

/// Called before the upload, because the answer to that can get lost. Without the new stamp, the device would later
/// treat its own upload as a newer state, and undo what the player has done since. If the disk is full, the stamp can't
/// be saved. Then the copy is really newer at the next start.
static Upload Stamp(PlayerState& state, const Copy& replaced) {
    auto before = replaced.state ? replaced.state->miscData.stateTimeStamp : 0;
    SyncStateHelper::SetUpdateTimeStamp(state, NextStamp(state, before));
    Upload upload{
        .stamp = state.miscData.stateTimeStamp, .replaced = before, .content = {}, .user = FirebaseAccount::userId};
    NoteUpload(upload);
    upload.content = ContentOf(state);
    return upload;
}

Routine FirebaseDataSyncAdapter::Download(const PlayerState& state, TakeOver takeOver) {
    auto copy = co_await ReadCopy(FirebaseAccount::userDatabaseRef);
    if (IsNewer(copy.state, state)) takeOver(*copy.state);
}

Routine FirebaseDataSyncAdapter::Sync(PlayerState& state, TakeOver takeOver) {
    if (!IsReady()) throw Error("Sync failed");
    Node node = FirebaseAccount::userDatabaseRef;
    for (int tries = 0; tries < 5; ++tries) {
        auto copy = co_await ReadCopy(node);
        Value changes = Value::Map();
        if (IsNewer(copy.state, state, tries > 0))
            takeOver(*copy.state);
        else
            changes = SyncDataMerger::Diff(state, copy.state ? &*copy.state : nullptr);
        Upload upload = Stamp(state, copy);
        bool isKept = SavePlayerState(state);
        if (isKept && node.path == FirebaseAccount::userDatabaseRef.path) FirebaseAccount::EndUserSwitch();
        auto stamp = SyncStateHelper::GetTimeStampKPV(state);
        changes.Set(stamp.first, std::move(stamp.second));
        // Everything is sent in one request, so that other devices never read a copy that is only partly new.
        bool isUploaded = co_await node.database->Update(node.path, std::move(changes.AsMap()), copy.version);
        if (isUploaded) co_return NoteUpload(upload);
        // Another device has changed the copy, which must be read again.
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
