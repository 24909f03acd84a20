#include "state/saving/PlayerStateFile.h"

#include "core/Constants.h"
#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/system/Preferences.h"
#include "settings/balance/DataReader.h"
#include "settings/balance/RawDataProvider.h"
#include "state/records/PlayerState.h"

static constexpr const char* key = Constants::Paths::PlayerStateKey;

PlayerState ReadPlayerState(std::string_view text, std::string_view document) {
    return DataReader::Deserialize<PlayerState>(text, document, {.keepsForeignNames = true});
}

PlayerState LoadPlayerState() {
    auto text = RawDataProvider::GetRawPlayerState();
    return text.empty() ? PlayerState() : ReadPlayerState(text, key);
}

bool SavePlayerState(const PlayerState& state) {
    try {
        Engine::Preferences().Set(key, DataReader::Serialize(state));
        return true;
    } catch (...) {
        Log::Caught("the player's state isn't saved");
        return false;
    }
}
