#include "settings/balance/RawDataProvider.h"

#include "core/Constants.h"
#include "engine/EngineLocal.h"
#include "engine/system/Preferences.h"
#include "engine/world/Assets.h"

std::string RawDataProvider::GetRawPlayerState() {
    return Engine::Preferences().Text(Constants::Paths::PlayerStateKey);
}

const std::string& RawDataProvider::GetRawBalanceData() {
    struct Packaged {
        std::string text = Engine::Assets().Text("BalanceData.json");
    };
    return EngineLocal<Packaged>().text;
}
