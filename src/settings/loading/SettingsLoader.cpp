#include "settings/loading/SettingsLoader.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/StartOptions.h"
#include "engine/Engine.h"
#include "engine/EngineLocal.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/system/Files.h"
#include "engine/system/GameInfo.h"
#include "engine/system/Http.h"
#include "engine/system/Zip.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/ExternalServices.h"
#include "settings/flags/ABProviderModule.h"
#include "settings/loading/ExternalAssets.h"
#include "settings/loading/SettingsTrial.h"
#include "settings/schema/GameSettings.h"

constexpr const char* versionFile = "resources.version";
constexpr const char* settingsFile = "settings.json";
constexpr const char* settingsTokenFile = "settings.json.crc32";
constexpr const char* levelsFile = "levels.zip";
constexpr const char* levelsTokenFile = "levels.zip.crc32";
constexpr const char* levelsFolder = "Data";

std::string SettingsLoader::Strategy::Text() const {
    switch (kind) {
        case Kind::BuildIn:
            return "Build In";
        case Kind::Aws:
            return useAB ? "AWS A/B" : "AWS";
        case Kind::GoogleSheet:
            break;
    }
    return "GS " + configName;
}

SettingsLoader::Strategy& SettingsLoader::LoadStrategy() {
    struct Choice {
        Strategy strategy = Strategy::AwsAB();
    };
    return EngineLocal<Choice>().strategy;
}

Routine SettingsLoader::Init(InitializationSharedData& data, Process) {
    auto settings = co_await Load();
    data.gameSettings = settings;
    data.afterRuntimeInit.push_back(
        [](InitializationSharedData& shared) { shared.gameSettings->Init(shared.constantGameSettings->gameObjects); });
}

Task<std::shared_ptr<GameSettings>> SettingsLoader::Load() {
    auto strategy = LoadStrategy();
    if (strategy.kind == Strategy::Kind::GoogleSheet) {
        auto fromSheet = co_await LoadGoogleSheet(strategy.configName);
        co_return fromSheet;
    }
    if (strategy.kind == Strategy::Kind::BuildIn) {
        Log::Info("Not Update GameSettings");
        co_return GameSettings::LoadBuildIn();
    }
    if (strategy.kind != Strategy::Kind::Aws) throw Error("Unimplemented load strategy");
    auto data = co_await LoadSettings(strategy.useAB);
    auto settings = std::make_shared<GameSettings>(*GameSettings::LoadBuildIn());
    settings->data = std::move(data);
    co_return settings;
}

Task<std::shared_ptr<GameSettings>> SettingsLoader::LoadGoogleSheet(std::string configName) {
    auto settings = std::make_shared<GameSettings>(*GameSettings::LoadBuildIn());
    std::string address;
    auto services = ExternalServices::Load(true);  // a variable, so that the settings exist until the loop has ended
    for (auto& sheet : services->gameSettingsConfigurations)
        if (address.empty() && sheet.name == configName) address = sheet.value;
    co_await settings->DownloadConfiguration(address);
    Log::Info("Use config from Google Sheet " + configName);
    ExternalAssets::useResources() = true;
    co_return settings;
}

std::string SettingsLoader::GetBaseConfigPath(const std::string& basePath, const ABGroupData& group,
                                              bool forceBaseConfig) {
    if (forceBaseConfig || group.ExperimentName.empty() || group.ExperimentCase.empty()) return basePath;
    return fmt::format("{}_{}_{}", basePath, group.ExperimentName, group.ExperimentCase);
}

Task<> SettingsLoader::SetBaseConfigPath(bool useAb) {
    auto folder = ExternalServices::Load(StartOptions::Current().debug)->settings;
    if (folder.empty()) co_return;
    auto base = folder + "/" + Engine::Game().version;
    remoteConfigFolderUrl = base;
    if (!useAb) co_return;
    auto experiment = GetBaseConfigPath(base, ABProviderModule::AbGroupData(), false);
    auto answer = co_await Engine::Http().Send({.address = experiment + "/" + settingsTokenFile});
    if (answer.IsGood()) remoteConfigFolderUrl = experiment;
    Log::Info((answer.IsGood() ? "AB! choose remote path: " : "FALLBACK! choose remote path: ") +
              WithoutSecrets(remoteConfigFolderUrl));
}

void SettingsLoader::ForgetCache() {
    try {
        for (auto* name : {settingsTokenFile, settingsFile, levelsTokenFile, levelsFolder})
            Engine::Files().Delete(name);
    } catch (...) {
        Log::Caught("the downloaded settings");
    }
}

/// Deletes the downloads of another version of the game, since they may not fit this one.
static void ForgetOtherVersions() {
    auto& files = Engine::Files();
    auto& version = Engine::Game().version;
    try {
        if (files.Exists(versionFile) && files.Read(versionFile) != version) {
            SettingsLoader::ForgetCache();
            SettingsTrial::ForgetRefusal();
        }
    } catch (...) {
        Log::Caught("the settings of another version");
    }
    try {
        files.Write(versionFile, version);
    } catch (...) {
        Log::Caught(versionFile);
    }
}

/// Throws if the settings are damaged, or if the game couldn't be played with them.
static Settings ReadSettings(const std::string& text) {
    auto settings = Settings::FromJson(text, settingsFile);
    if (settings.levels.empty()) throw Error("there are no levels");
    if (settings.energyRestoreTime < 1 || settings.energyRestoreCount < 1)
        throw Error("energyRestoreTime and energyRestoreCount must be at least 1");
    if (std::ranges::find(settings.characters, settings.startCharacter, &Character::name) == settings.characters.end())
        throw Error(fmt::format("there is no start hero \"{}\"", settings.startCharacter));
    for (auto& hero : settings.characters)
        if (hero.levels.empty()) throw Error(fmt::format("the hero \"{}\" has no levels", hero.name));
    return settings;
}

std::optional<Settings> SettingsLoader::ReadCache() {
    auto& files = Engine::Files();
    std::optional<Settings> cached;
    try {
        if (files.Exists(settingsTokenFile) && files.Exists(settingsFile)) {
            cached = ReadSettings(files.Read(settingsFile));
            // Not reached if the settings are damaged: without their token, they are downloaded again.
            settingsCrc32 = files.Read(settingsTokenFile);
            Log::Info("Use settings from cached version");
        }
    } catch (...) {
        Log::Caught("the cached settings");
    }
    try {
        if (files.Exists(levelsTokenFile)) {
            levelsCrc32 = files.Read(levelsTokenFile);
            ExternalAssets::useResources() = false;
        }
    } catch (...) {
        Log::Caught("the cached levels");
    }
    return cached;
}

static std::vector<std::string> KeptTokens() {
    std::vector<std::string> tokens;
    try {
        for (auto* name : {settingsTokenFile, levelsTokenFile})
            if (Engine::Files().Exists(name)) tokens.push_back(Engine::Files().Read(name));
    } catch (...) {
        Log::Caught("the tokens of the downloads");
    }
    return tokens;
}

Task<Settings> SettingsLoader::LoadSettings(bool useAb, bool clearCacheOnVersionSwitch, bool allowDownload) {
    ExternalAssets::useResources() = true;
    co_await SetBaseConfigPath(useAb);
    auto buildIn = GameSettings::LoadBuildIn();
    settingsCrc32 = buildIn->settingsCrc32;
    levelsCrc32 = buildIn->levelsCrc32;
    if (clearCacheOnVersionSwitch) ForgetOtherVersions();
    SettingsTrial::JudgeLast();
    auto settings = ReadCache();
    if (allowDownload && !remoteConfigFolderUrl.empty()) {
        auto updated = co_await Update();
        if (updated) settings = std::move(updated);
    }
    SettingsTrial::Begin(KeptTokens());
    Log::Info(ExternalAssets::useResources() ? "Use resources for maps" : "Use downloaded files for maps");
    co_return settings ? std::move(*settings) : buildIn->data;
}

// The tokens are written only after their content, so that an interrupted download is repeated at the next start.

static void KeepLevels(const std::string& archive, const std::string& token) {
    auto& files = Engine::Files();
    try {
        Unzip(archive, files, levelsFolder);
        files.Write(levelsTokenFile, token);
        ExternalAssets::useResources() = false;
        Log::Info("Update levels from WEB");
    } catch (...) {
        Log::Caught("the downloaded levels");
    }
}

static std::optional<Settings> KeepSettings(const std::string& text, const std::string& token) {
    std::optional<Settings> settings;
    try {
        settings = ReadSettings(text);
        Engine::Files().Write(settingsFile, text);
        Engine::Files().Write(settingsTokenFile, token);
        Log::Info("Update settings from WEB");
    } catch (...) {
        Log::Caught("the downloaded settings");
    }
    return settings;
}

/// Settings and levels are refused together, though only one of them may be at fault. So if one of them is replaced on
/// the server, both get another chance.
static void ForgetRefusalIfReplaced(const std::optional<std::string>& newSettings, const std::string& settings,
                                    const std::optional<std::string>& newLevels, const std::string& levels) {
    auto isNew = [](auto& token, auto& current) {
        return token && *token != current && !SettingsTrial::IsRefused(*token);
    };
    if (isNew(newSettings, settings) || isNew(newLevels, levels)) SettingsTrial::ForgetRefusal();
}

Task<std::optional<Settings>> SettingsLoader::Update() {
    auto newSettings = co_await Download(settingsTokenFile);
    auto newLevels = co_await Download(levelsTokenFile);
    ForgetRefusalIfReplaced(newSettings, settingsCrc32, newLevels, levelsCrc32);
    if (newLevels && newLevels != levelsCrc32 && !SettingsTrial::IsRefused(*newLevels)) {
        auto archive = co_await Download(levelsFile);
        if (archive) KeepLevels(*archive, *newLevels);
    }
    if (!newSettings || newSettings == settingsCrc32 || SettingsTrial::IsRefused(*newSettings)) co_return std::nullopt;
    auto text = co_await Download(settingsFile);
    co_return text ? KeepSettings(*text, *newSettings) : std::nullopt;
}

Task<std::optional<std::string>> SettingsLoader::Download(std::string name) {
    auto answer = co_await Engine::Http().Send({.address = remoteConfigFolderUrl + "/" + name});
    if (answer.IsGood()) co_return std::move(answer.body);
    Log::Error(answer.error + "\n" + answer.body);
    co_return std::nullopt;
}
