/*
 * Prepares the game's balance and creates heroes and gear from it. Init stores the content objects
 * and builds the factory from them; until then no heroes are listed or created, while gear comes
 * from the constant settings. Heroes and gear are copied from shared templates, and the copies
 * then get their values. DownloadConfiguration can later replace `data` as a whole.
 */
#include "settings/schema/GameSettings.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/actors/hero/Player.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Letters.h"
#include "engine/base/Log.h"
#include "engine/system/Device.h"
#include "engine/world/Object.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "settings/catalogue/GameObjectsFactory.h"
#include "settings/sheets/ParseSettings.h"
#include "settings/sheets/SheetDownload.h"
#include "settings/sheets/Tables.h"
#include "state/heroes/PlayerSettings.h"
#include "state/records/PlayerState.h"

// The tables are expanded first, as the fields are filled from the expanded content.
void GameSettings::ReadFile(const Value& content, void* self, const Type& type, Reading& how) {
    ReadInto(ExpandTables(content), self, type, how);
}

std::shared_ptr<GameSettings> GameSettings::LoadBuildIn() {
    return LoadAsset<GameSettings>("GameSettings");
}

static void ChooseGraphicsQuality() {
    auto& device = Engine::Device();
    int memory = device.GraphicsMemory();
    Log::Info(fmt::format("Device [{}] VRAM {} mb", device.GraphicsName(), memory));
    // Each limit belongs to the lower quality: 512 MB gives 1, 600 MB gives 2, and anything above
    // 1024 MB gives 3. Only quality 0 runs at 30 frames.
    device.quality = memory <= 256 ? 0 : memory <= 512 ? 1 : memory <= 1024 ? 2 : 3;
    device.frameRate = device.quality < 1 ? 30 : 60;
    Log::Info(fmt::format("Graphics Quality set to {}", Device::QualityName(device.quality)));
}

void GameSettings::Init(std::shared_ptr<GameObjects> objects) {
    if (gameObjects) Log::Warning("Init GameSettings twice");
    ChooseGraphicsQuality();
    // Must come before the factory is built, which would otherwise use the objects of the constant
    // settings.
    gameObjects = std::move(objects);
    InitGameObjectFactory();
    Log::Info("GameSettings Inited");
}

void GameSettings::InitGameObjectFactory() {
    gameObjectsFactory =
        std::make_shared<::GameObjectsFactory>(gameObjects ? gameObjects : Runtime::ConstantGameSettings().gameObjects);
}

// A factory requested before Init is built from the constant settings; Init then replaces it.
const std::shared_ptr<GameObjectsFactory>& GameSettings::GameObjectsFactory() {
    if (!gameObjectsFactory) InitGameObjectFactory();
    return gameObjectsFactory;
}

const std::vector<std::shared_ptr<Gear>>& GameSettings::GearsBase() {
    return Runtime::ConstantGameSettings().gameObjects->prefGear;
}

std::vector<std::string> GameSettings::characters() const {
    std::vector<std::string> names;
    // Keeps the order of the content. A hero needs both a template and a row in the balance, and
    // several rows of the same name still give one entry.
    if (gameObjects)
        for (auto& hero : gameObjects->prefPlayers)
            if (std::ranges::count(data.characters, hero->Name(), &Character::name) > 0) names.push_back(hero->Name());
    return names;
}

std::vector<std::string> GameSettings::allowedCharacters() const {
    auto names = characters();
    auto isDisabled = [&](const std::string& name) {
        // Spares the selected hero even if disabled. This only filters the result of characters(),
        // so it can't add a hero missing there.
        return name != Runtime::PlayerState().character &&
               std::find(disabledCharacters.begin(), disabledCharacters.end(), name) != disabledCharacters.end();
    };
    std::erase_if(names, isDisabled);
    return names;
}

Object& GameSettings::InstantiatePlayer(const std::string& name, glm::vec3 position) const {
    if (gameObjects)
        for (auto& hero : gameObjects->prefPlayers)
            if (hero->Name() == name) {
                // The copy gets the settings, not the shared template.
                auto& object = hero->Root().CopyAt(position);
                object.Find<Player>()->SyncSettings(PlayerSettings::GetCharacterRuntimeSettings(name));
                return object;
            }
    throw Error(fmt::format("Player {} not found", name));
}

std::shared_ptr<Gear> GameSettings::InstantiateGear(const std::string& name) const {
    auto& all = GearsBase();
    auto kind = std::ranges::find_if(
        all, [&](auto& gear) { return EqualsIgnoringCase(gear->Name(), name) || EqualsIgnoringCase(gear->id, name); });
    if (kind == all.end()) throw Error(fmt::format("Gear {} not found", name));
    // A new object, so that the values set below don't go into the shared kind of gear.
    auto gear = std::make_shared<Gear>(**kind);
    // Compares with the gear's own name and id, since `name` may differ in case. Without a
    // matching row, the gear keeps the values of its kind.
    auto row = std::ranges::find_if(
        data.equipments, [&](auto& equipment) { return equipment.name == gear->Name() || equipment.name == gear->id; });
    if (row != data.equipments.end()) gear->SyncSettings(*row);
    return gear;
}

// The task uses this object after waiting, so the settings must outlive it.
Task<> GameSettings::DownloadConfiguration(std::string url, std::function<void(const std::exception&)> onError) {
    try {
        auto sheets = co_await DownloadConfigFromGoogleSheet(googleSheetImport, std::move(url));
        // Assigned only once both download and parsing have succeeded, which is why an error
        // leaves the old data in place.
        data = ParseSettings(*sheets, *this);
    } catch (const std::exception& error) {
        if (!onError) throw;
        onError(error);
    }
}
