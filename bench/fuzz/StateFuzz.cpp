#include "fuzz/Fuzz.h"
#include "online/sync/SyncDataMerger.h"
#include "settings/balance/DataReader.h"
#include "settings/schema/GameSettings.h"
#include "state/records/PlayerState.h"
#include "state/saving/PlayerStateFile.h"
#include "support/Saves.h"

static PlayerState NewPlayer() {
    PlayerState state;
    state.Migration(nullptr, GameSettings::LoadBuildIn().get());
    return state;
}

/// Reads a text like a save from the device or from the hosted database: merges it into a new player's state, migrates
/// that state, and writes it.
static void TakeOver(const std::string& text) {
    static const auto settings = GameSettings::LoadBuildIn();
    PlayerState state = NewPlayer();
    SyncDataMerger::Merge(state, ReadPlayerState(text, "save"));
    state.Migration(nullptr, settings.get());
    DataReader::Serialize(state);
}

std::vector<FuzzTarget> StateTargets() {
    return {{"save", {DataReader::Serialize(NewPlayer()), SaveOf("middling"), SaveOf("far")}, TakeOver}};
}
