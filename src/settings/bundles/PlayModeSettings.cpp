#include "settings/bundles/PlayModeSettings.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/actors/enemies/EnemyDesignerData.h"
#include "core/pools/SOContext.h"
#include "engine/EngineLocal.h"
#include "engine/base/Error.h"
#include "engine/base/Letters.h"
#include "engine/world/Scenes.h"
#include "settings/bundles/AssetBundleLoader.h"
#include "settings/bundles/WithoutBundlesData.h"
#include "settings/schema/GameSettings.h"

constexpr const char* sharedBundle = "gen_shared";

IPlayModeSettings& PlayModeSettingsProvider::Load() {
    return EngineLocal<PlayModeSettingsWithOutBundles>();
}

Routine PlayModeSettingsWithOutBundles::LoadInitAssetBundles() {
    withoutBundlesData = LoadAsset<WithoutBundlesData>("WithoutBundlesData");
    co_return;
}

std::vector<std::shared_ptr<PoolPreset>> PlayModeSettingsWithOutBundles::SharedPoolPresets() const {
    if (!withoutBundlesData) return {};
    return withoutBundlesData->sharedPool;
}

Task<std::shared_ptr<SceneLoading>> PlayModeSettingsWithOutBundles::ChangeBattleScene(std::string levelName,
                                                                                      BattleMapInput input) {
    auto& pools = withoutBundlesData->worldPools;
    auto pool = std::ranges::find_if(pools, [&](auto& known) { return EqualsIgnoringCase(known.name, levelName); });
    if (pool != pools.end() && pool->poolPreset) Runtime::Context().InitPoolPresets({pool->poolPreset});
    Runtime::SetBattleMapInput(std::move(input));
    co_return Engine::Scenes().Load(levelName);
}

Task<IPlayModeSettings::Enemies> PlayModeSettingsWithOutBundles::GetAllEnemiesList() {
    Enemies all;
    for (auto& name : withoutBundlesData->enemies) all.push_back(LoadAsset<EnemyDesignerData>(name));
    co_return all;
}

Routine OnDevicePlayModeSettings::LoadInitAssetBundles() {
    co_await AssetBundleLoader::LoadAssetBundles(sharedBundle);
}

std::vector<std::shared_ptr<PoolPreset>> OnDevicePlayModeSettings::SharedPoolPresets() const {
    return AssetBundleLoader::GetLoadedBundle(sharedBundle)->FindAll<PoolPreset>();
}

OnDevicePlayModeSettings::BundleNames OnDevicePlayModeSettings::ExtractBundleNamesForLevel(
    const std::string& levelName) {
    constexpr std::string_view hard = "hardmode_";
    bool isHard = levelName.starts_with("hardmode") && levelName.size() >= hard.size();
    return {"gen_" + (isHard ? "world_" + levelName.substr(hard.size()) : levelName), "gen_map_" + levelName};
}

/// Loads all that a level needs, and gives the bundle of its scene.
static Task<std::shared_ptr<AssetBundle>> LoadWorldBundle(OnDevicePlayModeSettings::BundleNames names) {
    co_await AssetBundleLoader::LoadAssetBundles(sharedBundle);
    co_await AssetBundleLoader::LoadAssetBundles(names.objects);
    auto scenes = co_await AssetBundleLoader::LoadAssetBundles(names.scene);
    co_return scenes;
}

Task<std::shared_ptr<SceneLoading>> OnDevicePlayModeSettings::ChangeBattleScene(std::string levelName,
                                                                                BattleMapInput input) {
    Runtime::SetBattleMapInput(std::move(input));
    auto names = ExtractBundleNamesForLevel(levelName);
    auto scenes = co_await LoadWorldBundle(names);
    Runtime::Context().InitPoolPresets(AssetBundleLoader::GetLoadedBundle(names.objects)->FindAll<PoolPreset>());
    auto known = scenes->SceneNames();
    auto scene = std::ranges::find_if(known, [&](auto& name) { return EqualsIgnoringCase(name, levelName); });
    if (scene == known.end()) throw Error(fmt::format("Scene {} not found in {}", levelName, fmt::join(known, ", ")));
    co_return Engine::Scenes().Load(*scene);
}

Task<IPlayModeSettings::Enemies> OnDevicePlayModeSettings::GetAllEnemiesList() {
    Enemies all;
    for (auto& level : std::vector(Runtime::GameSettings().data.levels)) {
        auto names = ExtractBundleNamesForLevel(level.name);
        co_await LoadWorldBundle(names);
        for (auto& enemy : AssetBundleLoader::GetLoadedBundle(names.objects)->FindAll<EnemyDesignerData>())
            if (!std::ranges::count(all, enemy)) all.push_back(enemy);
    }
    co_return all;
}
