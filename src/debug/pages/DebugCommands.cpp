#include "debug/pages/DebugCommands.h"

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/level/map/LevelController.h"
#include "core/Constants.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "debug/battle/TestersHero.h"
#include "engine/base/Number.h"
#include "engine/base/Random.h"
#include "engine/system/Device.h"
#include "engine/system/Preferences.h"
#include "engine/world/Scenes.h"
#include "meta/shop/ShopModule.h"
#include "online/account/FirebaseAccount.h"
#include "settings/balance/DataReader.h"
#include "settings/catalogue/Gear.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/EquipData.h"
#include "state/gear/EquipGear.h"
#include "state/heroes/CharacterProgression.h"
#include "state/heroes/PlayerSettings.h"
#include "state/records/PlayerState.h"

void DebugCommands::OnStart() {
    auto copy = [](const std::string& text) { Engine::Device().CopyToClipboard(text); };
    addResources->onClick.Subscribe([] { AddResources(); });
    addGears->onClick.Subscribe([] { AddGears(); });
    reset->onClick.Subscribe([this] { Reset(); });
    copyPlayerState->onClick.Subscribe([copy] { copy(DataReader::Serialize(Runtime::PlayerState())); });
    copyShopModels->onClick.Subscribe([copy] { copy(GameServices::Instance().shopModule->GetAllModelsLog()); });
    copeFIS->onClick.Subscribe([] { Log::Info("Cant get instance id token"); });  // a desktop gets no pushed messages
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
    auto all = Runtime::EquipData().Equipment();
    for (auto& kind : GameSettings::GearsBase()) {
        auto gear =
            std::make_shared<EquipGear>(Runtime::GameSettings().InstantiateGear(kind->Name()), GearQuality::Common, 1);
        gear->properties.level = Engine::Random().Range(1, std::max(gear->MaxLevel(), 2));
        gear->properties.quality = GearQuality(Engine::Random().Range(0, int(GearQuality::Epic)));
        all.push_back(gear);
    }
    Runtime::EquipData().SetEquipment(all);
    for (auto& [type, receipts] : Runtime::EquipData().AllReceipts()) receipts->Add(100);
}

Task<> DebugCommands::Reset() {
    if (std::exchange(isResetting, true)) co_return;
    try {
        co_await GameServices::Reset(DeleteAllPrefs);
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
    std::string id = Engine::Device().Id();
    Engine::Preferences().DeleteAll();
    Engine::Preferences().Set(Device::idKey, id);
}

// ---- in a battle

void DebugBattleCommands::OnStart() {
    toggleAttack->onClick.Subscribe([] {
        auto* hero = TestersHero();
        if (!hero) return;
        hero->Attack()->SetEnabled(!hero->Attack()->IsEnabled());
        DebugView::Close();
    });
    killAll->onClick.Subscribe([] {
        if (!Runtime::InBattleNow()) return;
        KillAllOnSection();
        DebugView::Close();
    });
}

void DebugBattleCommands::KillAllOnSection() {
    auto* hero = TestersHero();
    if (!hero) return;
    auto all = Runtime::OnBattle().LevelController->GetEnemies(BattleSide::Enemy());
    for (auto& enemy : std::vector<Ref<Combat>>(all.begin(), all.end()))
        if (enemy && !enemy->isDie)
            enemy->TakeDamage("debug", hero->Attack(), {ToInt(enemy->hp.Value()), false, false}, AttackType::Default);
}

// ---- presets

void CharacterPresetController::OnCreate() {
    selectPreset->onChange.Subscribe([this] {
        if (int chosen = selectPreset->Value())
            ChangePreset(Runtime::GameSettings().developmentCharacterPresets.at(std::size_t(chosen - 1)));
    });
}

void CharacterPresetController::UpdateState() {
    std::vector<std::string> options{"Character"};
    for (auto& preset : Runtime::GameSettings().developmentCharacterPresets) options.push_back(preset.developName);
    selectPreset->SetValue(0);
    selectPreset->SetOptions(std::move(options));
}

/// Nobody fights above the levels that his rank allows.
static void RaiseRankFor(const std::string& hero, int level) {
    auto& levels = PlayerSettings::GetCharacterSettings(hero).levels;
    int needed = levels.at(std::size_t(std::clamp(level, 1, int(levels.size())) - 1)).ratingNeeded;
    auto& rating = Runtime::PlayerSettings().GetCharacterProgression(hero).rating;
    if (rating.Value() < needed) rating.SetValue(needed);
}

void CharacterPresetController::ChangePreset(const CharacterPresetExport& preset) {
    EquipData::Gears pieces;
    for (auto& [gear, quality, level] : preset.slots)
        pieces.push_back(std::make_shared<EquipGear>(Runtime::GameSettings().InstantiateGear(gear), quality, level));

    Runtime::PlayerSettings().SetCharacter(preset.name);
    RaiseRankFor(preset.name, preset.level);
    Runtime::PlayerSettings().SetCharacterLevel(preset.name, preset.level);
    auto all = Runtime::EquipData().Equipment();
    std::erase_if(all, [&](auto& item) { return item->owner == preset.name; });
    all.insert(all.end(), pieces.begin(), pieces.end());
    Runtime::EquipData().SetEquipment(all);
    for (auto& piece : pieces) piece->Equip();
}
