/*
 * Stores the player's state as one text in the preferences, and sets aside a save that another
 * device's state replaces. Such a save waits in Unkept() until it is written. SavePlayerState()
 * writes it before it overwrites the main key, so if that fails, the old save stays where it is.
 * OnPlayerStateSaved() comes after the main write, because it marks an import as done.
 */
#include "state/saving/PlayerStateFile.h"

#include <fmt/format.h>

#include "core/Constants.h"
#include "engine/EngineLocal.h"
#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/system/Preferences.h"
#include "settings/balance/DataReader.h"
#include "settings/balance/RawDataProvider.h"
#include "state/records/PlayerState.h"
#include "state/saving/OldPreferences.h"

static constexpr const char* key = Constants::Paths::PlayerStateKey;

PlayerState ReadPlayerState(std::string_view text, std::string_view document) {
    return DataReader::Deserialize<PlayerState>(text, document, {.keepsForeign = true});
}

PlayerState LoadPlayerState() {
    if (!Engine::Preferences().Has(key)) return PlayerState();
    return ReadPlayerState(RawDataProvider::GetRawPlayerState(), key);
}

namespace {
struct ReplacedState {
    std::string text;
    bool wasUploaded;
};
}  // namespace

static void Keep(const ReplacedState& state) {
    Engine::Preferences().Set(std::string(key) + (state.wasUploaded ? ".uploaded" : ".1"), state.text);
}

// Takes the state by value, so that the new time stamp changes only the copy.
static std::string TextToKeep(PlayerState state) {
    state.miscData.stateTimeStamp = stampOfKeptState;
    return DataReader::Serialize(state);
}

/// The replaced save that isn't kept yet.
static std::optional<ReplacedState>& Unkept() {
    return EngineLocal<std::optional<ReplacedState>>();
}

// Empties the slot only after Keep() has returned: if that throws, the text stays and the next
// save tries again.
static void WriteUnkept() {
    if (Unkept()) Keep(*Unkept());
    Unkept().reset();
}

bool IsReplacedSaveKept() {
    return !Unkept();
}

void KeepReplacedState(const PlayerState& state, bool wasUploaded) {
    // The waiting save goes first: it may have the same key, and if written later, it would
    // replace this newer one.
    WriteUnkept();
    Keep({TextToKeep(state), wasUploaded});
}

static void KeepSave(ReplacedState save) {
    Unkept() = std::move(save);
    try {
        WriteUnkept();
    } catch (...) {
        Log::Caught("the state that was played here isn't kept yet");
    }
}

void KeepReplacedSave(const PlayerState& state, bool wasUploaded) {
    KeepSave({TextToKeep(state), wasUploaded});
}

void KeepReplacedSave(std::string text) {
    KeepSave({std::move(text), false});
}

bool SavePlayerState(const PlayerState& state) {
    struct SaveFailure {
        bool isLogged = false;
    };
    bool& isLogged = EngineLocal<SaveFailure>().isLogged;
    try {
        WriteUnkept();
        Engine::Preferences().Set(key, DataReader::Serialize(state));
        OnPlayerStateSaved();
        // Logs one error for a whole row of failures: the first sets the flag, and the next
        // success clears it.
        if (std::exchange(isLogged, false)) Log::Info("the player's state is saved again");
        return true;
    } catch (...) {
        if (!std::exchange(isLogged, true)) Log::Caught("the player's state isn't saved");
        return false;
    }
}
