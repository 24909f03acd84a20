#pragma once

#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/flow/Task.h"
#include "engine/world/Assets.h"
#include "settings/schema/CharacterPresetExport.h"
#include "settings/schema/Settings.h"

class GameObjects;
class GameObjectsFactory;
class Gear;

/// The address and password of the script that exports the designers' spreadsheets.
struct GoogleSheetImportConfig {
    std::string scriptUrl, scriptPassword;
    FIELDS(GoogleSheetImportConfig, scriptUrl, scriptPassword)
};

/// The balance of the running game: the packaged one, or a copy with downloaded data.
class GameSettings : public Asset {
public:
    /// The names of the heroes. For each, the designers' spreadsheet has a sheet of that name.
    std::vector<std::string> inGameCreatedCharactersName;
    std::vector<std::string> disabledCharacters;
    std::vector<CharacterPresetExport> developmentCharacterPresets;
    GoogleSheetImportConfig googleSheetImport;
    /// Tokens of the packaged content, to tell whether the remote folder has newer content.
    std::string settingsCrc32, levelsCrc32;
    Settings data;

    /// Reads the balance, whose tables may be written as curves, see sheets/Tables.h.
    void ReadFile(const Value& content, void* self, const Type&, Reading&) override;
    /// The packaged balance. It is shared: copy it before changing it.
    static std::shared_ptr<GameSettings> LoadBuildIn();
    /// Called once, when it is known which settings the game runs with. Also chooses the graphics quality.
    void Init(std::shared_ptr<GameObjects> gameObjects);

    /// Returns the same factory for all battles.
    const std::shared_ptr<::GameObjectsFactory>& GameObjectsFactory();
    void InitGameObjectFactory();
    /// All kinds of gear, without the values that this balance gives them.
    static const std::vector<std::shared_ptr<Gear>>& GearsBase();

    /// The names of all heroes that exist in the content and in this balance; none before `Init`.
    std::vector<std::string> characters() const;
    /// The names of the heroes that aren't disabled. The selected hero is always among them.
    std::vector<std::string> allowedCharacters() const;
    Object& InstantiatePlayer(const std::string& name, glm::vec3 position) const;
    /// Creates a kind of gear with the effects that this balance gives it. `name` is its name or id, in upper or lower
    /// case.
    std::shared_ptr<Gear> InstantiateGear(const std::string& name) const;

    /// Loads the balance from a spreadsheet, given by the address of its JSON form or by its key for the export script.
    /// If that fails, the old balance stays; `onError` gets the error, or else the task fails with it.
    Task<> DownloadConfiguration(std::string url, std::function<void(const std::exception&)> onError = {});

    FIELDS(GameSettings, inGameCreatedCharactersName, disabledCharacters, developmentCharacterPresets,
           googleSheetImport, settingsCrc32, levelsCrc32, data)

private:
    std::shared_ptr<GameObjects> gameObjects;
    std::shared_ptr<::GameObjectsFactory> gameObjectsFactory;
};
