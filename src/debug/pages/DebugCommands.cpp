/*
 * Connects buttons to actions on the player's state: granting resources and gear, copying the
 * state or the shop's models as text, and starting over as a new player. The grants take effect at
 * once. The reset is a task that waits for the services first, then sets up the new state and
 * loads the main scene.
 */
#include "debug/pages/DebugCommands.h"

#include "core/Constants.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "debug/panel/DebugView.h"
#include "engine/base/Random.h"
#include "engine/system/Device.h"
#include "engine/system/Preferences.h"
#include "engine/world/Scenes.h"
#include "meta/shop/ShopModule.h"
#include "online/account/FirebaseAccount.h"
#include "settings/balance/DataReader.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/EquipData.h"
#include "state/gear/EquipGear.h"
#include "state/records/PlayerState.h"

void DebugCommands::OnStart() {
    auto copy = [](const std::string& text) { Engine::Device().CopyToClipboard(text); };
    addResources->onClick.Subscribe([] { AddResources(); });
    addGears->onClick.Subscribe([] { AddGears(); });
    reset->onClick.Subscribe([this] { Reset(); });
    copyPlayerState->onClick.Subscribe([copy] { copy(DataReader::Serialize(Runtime::PlayerState())); });
    copyShopModels->onClick.Subscribe([copy] { copy(GameServices::Shop().GetAllModelsLog()); });
    copeFIS->onClick.Subscribe([] { Log::Info("Cant get instance id token"); });  // desktops have no push messages
    unlinkSocial->onClick.Subscribe([] { FirebaseAccount::UnlinkPlayGames(); });
}

void DebugCommands::AddResources() {
    auto& resources = Runtime::ResourceSettings();
    resources.coins->Add(500'000);
    resources.keys->Add(100);
    resources.gems->Add(1000);
    resources.energy->Add(10);
    for (auto& hero : Runtime::GameSettings().characters()) resources.MagicParts(hero).Add(500);
}

void DebugCommands::AddGears() {
    // Works on a copy and hands it back in one call after the loop, so the pieces the player
    // already has are kept.
    auto all = Runtime::EquipData().Equipment();
    for (auto& kind : GameSettings::GearsBase()) {
        auto gear =
            std::make_shared<EquipGear>(Runtime::GameSettings().InstantiateGear(kind->Name()), GearQuality::Common, 1);
        // The maximum is asked while the piece is still Common, as the quality is drawn
        // afterwards. The 2 keeps the upper bound above the lower one: a piece with maximum 1
        // gives Range(1, 2).
        gear->properties.level = Engine::Random().Range(1, std::max(gear->MaxLevel(), 2));
        gear->properties.quality = GearQuality(Engine::Random().Range(0, int(GearQuality::Epic)));
        all.push_back(gear);
    }
    Runtime::EquipData().SetEquipment(all);
    for (auto& [type, receipts] : Runtime::EquipData().AllReceipts()) receipts->Add(100);
}

Task<> DebugCommands::Reset() {
    // Sets the flag and tests its old value in one step, so a second click ends here while the
    // first reset is still waiting. The flag is cleared after a failure too, because the catch
    // below lets nothing through.
    if (std::exchange(isResetting, true)) co_return;
    try {
        // The function is passed, not called: the preferences must stay if the server refuses.
        co_await GameServices::Reset(DeleteAllPrefs);
        // Must follow the reset, so that the value lands in the new player's state.
        Runtime::ResourceSettings().MagicParts(Runtime::GameSettings().data.startCharacter).SetValue(1);
        DebugView::ListenAgain();
        Engine::Scenes().LoadNow(Constants::SceneNames::Main);
        DebugView::Close();
    } catch (...) {
        Log::Caught("The reset is refused");
    }
    isResetting = false;
}

void DebugCommands::DeleteAllPrefs() {
    // Read before DeleteAll, which would remove the stored id as well, and written back
    // afterwards.
    std::string id = Engine::Device().Id();
    Engine::Preferences().DeleteAll();
    Engine::Preferences().Set(Device::idKey, id);
}
