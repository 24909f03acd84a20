#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/Runtime.h"
#include "engine/flow/Task.h"

class EnemyDesignerData;
class PoolPreset;
class SceneLoading;
class WithoutBundlesData;

/// Where battles get their scenes and pools from.
class IPlayModeSettings {
public:
    virtual ~IPlayModeSettings() = default;
    /// What the mode needs before the game starts.
    virtual Routine LoadInitAssetBundles() = 0;
    virtual std::vector<std::shared_ptr<PoolPreset>> SharedPoolPresets() const = 0;
    virtual Task<std::shared_ptr<SceneLoading>> ChangeBattleScene(std::string levelName, BattleMapInput input) = 0;
    using Enemies = std::vector<std::shared_ptr<EnemyDesignerData>>;
    virtual Task<Enemies> GetAllEnemiesList() = 0;
};

/// Everything is packaged with the game.
class PlayModeSettingsWithOutBundles : public IPlayModeSettings {
public:
    Routine LoadInitAssetBundles() override;
    std::vector<std::shared_ptr<PoolPreset>> SharedPoolPresets() const override;
    Task<std::shared_ptr<SceneLoading>> ChangeBattleScene(std::string levelName, BattleMapInput input) override;
    Task<Enemies> GetAllEnemiesList() override;

private:
    std::shared_ptr<WithoutBundlesData> withoutBundlesData;
};

/// Levels come in content bundles that the device delivers when they are asked for.
class OnDevicePlayModeSettings : public IPlayModeSettings {
public:
    Routine LoadInitAssetBundles() override;
    std::vector<std::shared_ptr<PoolPreset>> SharedPoolPresets() const override;
    Task<std::shared_ptr<SceneLoading>> ChangeBattleScene(std::string levelName, BattleMapInput input) override;
    Task<Enemies> GetAllEnemiesList() override;

    /// The bundles with a level's objects and with its scene. A hard level has the objects of its world.
    struct BundleNames {
        std::string objects, scene;
    };
    static BundleNames ExtractBundleNamesForLevel(const std::string& levelName);
};

struct PlayModeSettingsProvider {
    /// The mode that the game runs in, made at the first call.
    static IPlayModeSettings& Load();
};
