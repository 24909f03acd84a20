#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/world/Assets.h"
#include "settings/Settings.h"

/// The script that exports the designers' spreadsheets.
struct GoogleSheetImportConfig {
    std::string scriptUrl, scriptPassword;
    FIELDS(GoogleSheetImportConfig, scriptUrl, scriptPassword)
};

/// The balance that the game runs with: the packaged one, or a copy of it with downloaded data.
class GameSettings : public Asset {
public:
    std::vector<std::string> inGameCreatedCharactersName;  ///< heroes that have a sheet of their own, in this order
    std::vector<std::string> disabledCharacters;
    GoogleSheetImportConfig googleSheetImport;
    std::string settingsCrc32, levelsCrc32;  ///< what the remote folder calls the packaged content
    Settings data;

    /// Copy it before changing it.
    static std::shared_ptr<GameSettings> LoadBuildIn();

    FIELDS(GameSettings, inGameCreatedCharactersName, disabledCharacters, googleSheetImport, settingsCrc32, levelsCrc32,
           data)
};
