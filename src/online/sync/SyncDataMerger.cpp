/*
 * Goes through the field descriptions of `PlayerState`, so a field added there is shared unless
 * `IsShared` excludes it. Records are tested and compared in their written form, but `Merge`
 * copies the typed fields themselves.
 */
#include "online/sync/SyncDataMerger.h"

#include "engine/data/Data.h"
#include "settings/balance/DataReader.h"
#include "state/records/PlayerState.h"

static bool IsShared(std::string_view field) {
    return field != "settingsData" && field != "idleRewardsData";
}

/// Whether the value contains nothing that could be copied: a missing record, an empty text or an empty list of heroes.
static bool IsNothing(const Value& value) {
    return value.IsNull() || (value.IsMap() && value.AsMap().empty());
}

std::vector<std::string> SyncDataMerger::GetControlledKeys() {
    std::vector<std::string> keys;
    for (auto& field : TypeOf<PlayerState>().fields)
        if (IsShared(field.name)) keys.push_back(field.name);
    return keys;
}

void SyncDataMerger::Merge(PlayerState& into, const PlayerState& newer) {
    Value there = DataReader::Write(newer);
    for (auto& field : TypeOf<PlayerState>().fields) {
        if (!IsShared(field.name) || IsNothing(there[field.name])) continue;
        // Offsets count bytes from the start of the state, hence the casts to `char`.
        field.type().copy(reinterpret_cast<char*>(&into) + field.offset,
                          reinterpret_cast<const char*>(&newer) + field.offset);
    }
    Value foreign = into.foreignFields;  // records that only a newer version of the game uses
    // Records that only `into` has stay; for a name in both, the value of `newer` wins.
    for (auto& [name, value] : newer.foreignFields) foreign.Set(name, value);
    into.foreignFields = std::move(foreign.AsMap());
}

Value::Map SyncDataMerger::GetSyncPartPlayerState(const PlayerState& state) {
    Value whole = DataReader::Write(state);
    Value::Map part;
    for (auto& name : GetControlledKeys())
        if (!IsNothing(whole[name])) part.push_back({name, std::move(*whole.Find(name))});
    return part;
}

// A record that is empty here isn't listed even if the remote state has it, so the result never
// asks to delete one. Without a remote state, `there` is null and no record equals it.
Value::Map SyncDataMerger::Diff(const PlayerState& local, const PlayerState* remote) {
    Value there = remote ? DataReader::Write(*remote) : Value();
    auto different = GetSyncPartPlayerState(local);
    std::erase_if(different, [&](auto& record) { return record.value == there[record.name]; });
    return different;
}
