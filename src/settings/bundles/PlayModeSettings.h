#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/Runtime.h"
#include "engine/flow/Task.h"
#include "settings/bundles/AssetBundleLoader.h"

class EnemyDesignerData;
class PoolPreset;
class SceneLoading;
class WithoutBundlesData;

/// Decides where battles get their scenes and pools from.
class IPlayModeSettings {
public:
    virtual ~IPlayModeSettings() = default;
    virtual AssetBundleLoader::LoadBundleMode LoadBundleMode() const {
        return AssetBundleLoader::LoadBundleMode::OnDevice;
    }
    /// Loads what the mode needs before the game starts.
    virtual Routine LoadInitAssetBundles() = 0;
    virtual std::vector<std::shared_ptr<PoolPreset>> SharedPoolPresets() const = 0;
    virtual Task<std::shared_ptr<SceneLoading>> ChangeBattleScene(std::string levelName, BattleMapInput input) = 0;
    using Enemies = std::vector<std::shared_ptr<EnemyDesignerData>>;
    virtual Task<Enemies> GetAllEnemiesList() = 0;
};

/// For games whose levels are packaged with the game.
class PlayModeSettingsWithOutBundles : public IPlayModeSettings {
public:
    Routine LoadInitAssetBundles() override;
    std::vector<std::shared_ptr<PoolPreset>> SharedPoolPresets() const override;
    Task<std::shared_ptr<SceneLoading>> ChangeBattleScene(std::string levelName, BattleMapInput input) override;
    Task<Enemies> GetAllEnemiesList() override;

private:
    std::shared_ptr<WithoutBundlesData> withoutBundlesData;
};

/// For games whose levels are in bundles, which the device delivers on demand.
class OnDevicePlayModeSettings : public IPlayModeSettings {
public:
    Routine LoadInitAssetBundles() override;
    std::vector<std::shared_ptr<PoolPreset>> SharedPoolPresets() const override;
    Task<std::shared_ptr<SceneLoading>> ChangeBattleScene(std::string levelName, BattleMapInput input) override;
    Task<Enemies> GetAllEnemiesList() override;
};

enum class PlayMode { Editor, Android, IOS };
NAMES(PlayMode, Editor, Android, IOS)

/// For developers: loads bundles from a local folder. It can't start a battle.
class PlayModeSettings : public Asset, public IPlayModeSettings {
public:
    PlayMode playMode = PlayMode::Editor;  ///< in the mode `Editor`, the game uses no bundles

    AssetBundleLoader::LoadBundleMode LoadBundleMode() const override;
    Routine LoadInitAssetBundles() override;
    std::vector<std::shared_ptr<PoolPreset>> SharedPoolPresets() const override;
    Task<std::shared_ptr<SceneLoading>> ChangeBattleScene(std::string levelName, BattleMapInput input) override;
    Task<Enemies> GetAllEnemiesList() override;

    FIELDS(PlayModeSettings, playMode)
};

struct PlayModeSettingsProvider {
    /// The mode of the running game, created at the first call.
    static IPlayModeSettings& Load();
};
