#include "state/saving/PlayerStateFile.h"

#include "core/Constants.h"
#include "engine/EngineLocal.h"
#include "engine/base/Log.h"
#include "engine/system/Preferences.h"
#include "settings/balance/DataReader.h"
#include "settings/balance/RawDataProvider.h"
#include "state/records/PlayerState.h"

static constexpr const char* key = Constants::Paths::PlayerStateKey;

PlayerState ReadPlayerState(std::string_view text, std::string_view document) {
    return DataReader::Deserialize<PlayerState>(text, document, {.keepsForeign = true});
}

PlayerState LoadPlayerState() {
    auto text = RawDataProvider::GetRawPlayerState();
    return text.empty() ? PlayerState() : ReadPlayerState(text, key);
}

bool SavePlayerState(const PlayerState& state) {
    struct Trouble {
        bool isTold = false;
    };
    bool& isTold = EngineLocal<Trouble>().isTold;
    try {
        Engine::Preferences().Set(key, DataReader::Serialize(state));
        if (std::exchange(isTold, false)) Log::Info("the player's state is saved again");
        return true;
    } catch (...) {
        if (!std::exchange(isTold, true)) Log::Caught("the player's state isn't saved");
        return false;
    }
}
