/*
 * Implements three ways to supply battles with scenes, pools and enemies: from data packaged with
 * the game, from bundles that the device delivers, and from bundles in a local folder. Load()
 * decides which one the game runs with. LoadInitAssetBundles() has to finish first, because the
 * other methods build on the data or the shared bundle that it loads. The two bundle modes share
 * the helpers in PlayModeShared and differ in the LoadBundleMode they pass on.
 */
#include "settings/bundles/PlayModeSettings.h"

#include <algorithm>

#include "battle/actors/enemies/EnemyDesignerData.h"
#include "core/pools/SOContext.h"
#include "engine/EngineLocal.h"
#include "engine/base/Error.h"
#include "engine/base/Letters.h"
#include "engine/world/Scenes.h"
#include "settings/bundles/PlayModeShared.h"
#include "settings/bundles/WithoutBundlesData.h"

// The type named here selects the mode for all callers, including AssetBundleLoaderService.
IPlayModeSettings& PlayModeSettingsProvider::Load() {
    return EngineLocal<PlayModeSettingsWithOutBundles>();
}

Routine PlayModeSettingsWithOutBundles::LoadInitAssetBundles() {
    withoutBundlesData = LoadAsset<WithoutBundlesData>("WithoutBundlesData");
    co_return;
}

std::vector<std::shared_ptr<PoolPreset>> PlayModeSettingsWithOutBundles::SharedPoolPresets() const {
    // Before the initial load there are simply no presets, whereas the methods below need the data
    // to be there.
    if (!withoutBundlesData) return {};
    return withoutBundlesData->sharedPool;
}

// Looks up the level's pool without regard to case, so "Forest" matches "forest". A level without
// a pool still loads. The pools and the input are set before the scene is requested, so that they
// are in place when it loads.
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

// ---- bundles from the device

Routine OnDevicePlayModeSettings::LoadInitAssetBundles() {
    co_await AssetBundleLoader::LoadAssetBundles(LoadBundleMode(), PlayModeShared::sharedBundle);
}

// Throws if the shared bundle isn't loaded yet, unlike the packaged mode, which returns an empty
// list.
std::vector<std::shared_ptr<PoolPreset>> OnDevicePlayModeSettings::SharedPoolPresets() const {
    return AssetBundleLoader::GetLoadedBundle(PlayModeShared::sharedBundle)->FindAll<PoolPreset>();
}

// Not a coroutine, so the input is already set when the call returns, before anyone awaits the
// task.
Task<std::shared_ptr<SceneLoading>> OnDevicePlayModeSettings::ChangeBattleScene(std::string levelName,
                                                                                BattleMapInput input) {
    Runtime::SetBattleMapInput(std::move(input));
    return PlayModeShared::ChangeSceneFromBundle(LoadBundleMode(), std::move(levelName));
}

Task<IPlayModeSettings::Enemies> OnDevicePlayModeSettings::GetAllEnemiesList() {
    return PlayModeShared::LoadAllWorldBundles(LoadBundleMode());
}

// ---- bundles from a local folder

AssetBundleLoader::LoadBundleMode PlayModeSettings::LoadBundleMode() const {
    using Mode = AssetBundleLoader::LoadBundleMode;
    if (playMode == PlayMode::Editor) return Mode::Editor;
    // Whatever isn't Editor or IOS counts as Android.
    return playMode == PlayMode::IOS ? Mode::EditorLikeIOS : Mode::EditorLikeAndroid;
}

Routine PlayModeSettings::LoadInitAssetBundles() {
    // Returns early because LoadAssetBundles() would throw for the mode Editor unless the bundle
    // were already registered.
    if (playMode == PlayMode::Editor) co_return;
    co_await AssetBundleLoader::LoadAssetBundles(LoadBundleMode(), PlayModeShared::sharedBundle);
}

std::vector<std::shared_ptr<PoolPreset>> PlayModeSettings::SharedPoolPresets() const {
    throw Error("not implemented");
}

Task<std::shared_ptr<SceneLoading>> PlayModeSettings::ChangeBattleScene(std::string, BattleMapInput input) {
    Runtime::SetBattleMapInput(std::move(input));
    throw Error("not implemented");
    co_return nullptr;  // turns the function into a coroutine, so that its task fails instead of the call
}

Task<IPlayModeSettings::Enemies> PlayModeSettings::GetAllEnemiesList() {
    // This mode uses no bundles, so the list is empty instead of the request failing.
    if (playMode == PlayMode::Editor) co_return Enemies();
    auto enemies = co_await PlayModeShared::LoadAllWorldBundles(LoadBundleMode());
    co_return enemies;
}
