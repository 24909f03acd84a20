/*
 * Sets up the game's services on a handful of assets and the test balance, for tests that derive
 * from the fixture. The content is written to a folder, the engine starts on it, and the
 * constructor links constants, balance and player state before it hands them to
 * Runtime::CreateServices. Give then works through Runtime, while the fixture still shares the
 * state and the settings.
 */
#pragma once

#include "app/Game.h"
#include "core/Runtime.h"
#include "engine/world/Types.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "state/TestBalance.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/EquipData.h"
#include "state/heroes/PlayerSettings.h"
#include "state/records/PlayerState.h"
#include "support/TestEngine.h"

/// The game after its start, but without scenes. There are a new player, three heroes, and one piece of gear of each
/// type, which has the same name as the type.
class StateGame : public testing::Test {
protected:
    StateGame() {
        // The types come first, since LoadAsset below has to create an object of one of them.
        RegisterGame(Engine::Types());
        auto constants = std::make_shared<ConstantGameSettings>();
        constants->palette.normalColorDepth = {0, 0, 1};
        constants->gameObjects = LoadAsset<GameObjects>("GameObjects");
        auto resources = constants->resourceSettings = std::make_shared<ResourceSettings>();
        resources->coins = std::make_shared<FloatVariable>();
        resources->gems = std::make_shared<FloatVariable>();
        resources->keys = std::make_shared<FloatVariable>();
        resources->energy = std::make_shared<FloatVariable>();

        balance.settings->Init(constants->gameObjects);
        // A default state has no resources. The migration fills them in before
        // ResourceSettings::Init gets the state.
        state->Migration(&balance.data, balance.settings.get());
        resources->Init(*state, *balance.settings);
        Runtime::CreateServices(constants, balance.settings, state);
    }

    static std::filesystem::path WriteContent(const Folder& folder) {
        folder.Write("GameObjects.GameObjects.yaml",
                     "{prefPlayers: [archer, mage], prefGear: [Hat, Medallion, Ring, Pants, Socks],"
                     " runtimeAbilities: [Shield, Rage], lootBoxesView: [Keys]}");
        folder.Write("Keys.LootBoxView.yaml", "{}");
        // The knight of the balance has no template and isn't in prefPlayers.
        folder.Write("archer.Template.yaml", "PreviewAttributes: {Name: Archer, Quality: Great}");
        folder.Write("mage.Template.yaml", "children: []");
        // ability1 and ability3 are the abilities that TestBalance gives to ranks 1 and 3.
        folder.Write("Shield.AbilityNextGen.yaml", "{id: ability1, canBeActiveAbility: true}");
        folder.Write("Rage.AbilityNextGen.yaml", "{id: ability3}");
        // The id is the type plus 0, so Ring0 matches the entry in the equipments of the balance.
        for (std::string type : {"Hat", "Medallion", "Ring", "Pants", "Socks"})
            folder.Write(type + ".Gear.yaml", "{id: " + type + "0, type: " + type +
                                                  ", modificators: [{name: Damage}, {name: CritPower, common: 50}]}");
        folder.Write("BalanceData.json", "{}");
        return folder.path;
    }

    /// Gives a piece of gear to the player. If `owner` isn't empty, this hero wears it.
    static std::shared_ptr<EquipGear> Give(const char* name, GearQuality quality = GearQuality::Common, int level = 1,
                                           std::string owner = "", GearSlotName slot = GearSlotName::Default) {
        auto gear = std::make_shared<EquipGear>(Runtime::GameSettings().InstantiateGear(name), quality, level);
        gear->owner = owner;
        gear->properties.gearSlotName = slot;
        // The list is copied, extended and set as a whole, so the change goes through SetGear.
        auto all = Runtime::EquipData().Gear();
        all.push_back(gear);
        Runtime::EquipData().SetGear(all);
        return gear;
    }

    // Members are initialised in this order: content must exist before the initialiser of engine
    // writes to it, and the engine before the constructor's body uses its types.
    Folder content;
    TestEngine engine{EngineOptions{.content = {WriteContent(content)}}};
    TestBalance balance;
    std::shared_ptr<PlayerState> state = std::make_shared<PlayerState>();
};
