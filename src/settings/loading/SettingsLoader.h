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

/// Finds the balance settings and level files of this run: packaged, kept from an earlier download, or new ones from
/// the remote folder of this version and the player's experiment. Whatever the network does, the game gets settings.
class SettingsLoader : public InitializationService {
public:
    struct Strategy {
        enum class Kind { BuildIn, Aws, GoogleSheet } kind;
        bool useAB = false;
        std::string configName = {};  ///< a spreadsheet of the development services

        static Strategy BuildIn() { return {Kind::BuildIn}; }
        static Strategy Aws() { return {Kind::Aws}; }
        static Strategy AwsAB() { return {Kind::Aws, true}; }
        static Strategy GoogleSheet(std::string configName) {
            return {Kind::GoogleSheet, false, std::move(configName)};
        }
        std::string Text() const;  ///< for the debug panel
    };
    inline static Strategy LoadStrategy = Strategy::AwsAB();

    std::string Title() const override { return "Services.SettingsLoader"; }
    std::string StageName() const override { return Constants::Statistic::LoadingStages::read_settings; }
    Routine Init(InitializationSharedData&, Process) override;

    Task<std::shared_ptr<GameSettings>> Load();
    /// The newest that can be had: of the remote folder, of the cache, or the packaged ones.
    Task<Settings> LoadSettings(bool useAb, bool clearCacheOnVersionSwitch = true, bool allowDownload = true);
    /// Drops all that was downloaded.
    static void ForgetCache();
    /// Downloaded settings are on trial at each start, until it has led the player into the game. One that didn't,
    /// since it failed or the game had to be killed, forgets them, and what bears the same tokens isn't fetched again.
    static void EndTrial(bool isPassed);
    static std::string GetBaseConfigPath(const std::string& basePath, const ABGroupData&, bool forceBaseConfig);

private:
    Task<std::shared_ptr<GameSettings>> LoadGoogleSheet(std::string configName);
    Task<> SetBaseConfigPath(bool useAb);
    std::optional<Settings> ReadCache();
    Task<std::optional<Settings>> Update();
    Task<std::optional<std::string>> Download(std::string name);

    std::string remoteConfigFolderUrl;       // empty: there is none
    std::string settingsCrc32, levelsCrc32;  // what the remote folder called the content that we have
};
