#pragma once

#include <memory>
#include <optional>
#include <string>

#include "core/Constants.h"
#include "core/loading/InitializationService.h"
#include "engine/flow/Task.h"

class GameSettings;
struct ABGroupData;
struct Settings;

/// Loads the balance settings and level files: the packaged ones, those kept from an earlier download, or new ones from
/// the remote folder for this version and the player's A/B test. Even without a network, some are always found.
class SettingsLoader : public InitializationService {
public:
    struct Strategy {
        enum class Kind { BuildIn, Aws, GoogleSheet } kind;
        bool useAB = false;
        std::string configName = {};  ///< the name of a spreadsheet, as the development `ExternalServices` list it

        static Strategy BuildIn() { return {Kind::BuildIn}; }
        static Strategy Aws() { return {Kind::Aws}; }
        static Strategy AwsAB() { return {Kind::Aws, true}; }
        static Strategy GoogleSheet(std::string configName) {
            return {Kind::GoogleSheet, false, std::move(configName)};
        }
        std::string Text() const;  ///< the strategy's name in the debug panel
    };
    static Strategy& LoadStrategy();  ///< where Load() looks for the settings; testers can choose it

    std::string Title() const override { return "Services.SettingsLoader"; }
    std::string StageName() const override { return Constants::Statistic::LoadingStages::read_settings; }
    Routine Init(InitializationSharedData&, Process) override;

    Task<std::shared_ptr<GameSettings>> Load();
    /// Returns the newest settings available, whether from the remote folder, from the last download or packaged.
    Task<Settings> LoadSettings(bool useAb, bool clearCacheOnVersionSwitch = true, bool allowDownload = true);
    /// Deletes everything that was downloaded.
    static void ForgetCache();
    static std::string GetBaseConfigPath(const std::string& basePath, const ABGroupData&, bool forceBaseConfig);

private:
    Task<std::shared_ptr<GameSettings>> LoadGoogleSheet(std::string configName);
    Task<> SetBaseConfigPath(bool useAb);
    std::optional<Settings> ReadCache();
    Task<std::optional<Settings>> Update();
    Task<std::optional<std::string>> Download(std::string name);

    std::string remoteConfigFolderUrl;  // empty if there is no remote folder
    // The tokens of the settings and levels in use; if the remote folder has others, it has newer content.
    std::string settingsCrc32, levelsCrc32;
};
