/*
 * Turns a level's name into bundle names, loads those bundles and starts the level's scene. Both
 * public loaders go through the same name rule and the same loading sequence; one continues to a
 * single scene, the other gathers enemies from all levels. Object bundles are looked up by name
 * again after loading, so that lookup has to follow the awaited load.
 */
#include "settings/bundles/PlayModeShared.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/actors/enemies/EnemyDesignerData.h"
#include "core/pools/SOContext.h"
#include "engine/base/Error.h"
#include "engine/base/Letters.h"
#include "engine/world/Scenes.h"
#include "settings/schema/GameSettings.h"

// "world_3" gives "gen_world_3" and "gen_map_world_3"; "hardmode_world_3" gives the same objects
// but "gen_map_hardmode_world_3" only if its remainder is used as is, so the code adds "world_"
// itself: "hardmode_3" gives "gen_world_3" and "gen_map_hardmode_3".
PlayModeShared::BundleNames PlayModeShared::ExtractBundleNamesForLevel(const std::string& levelName) {
    constexpr std::string_view hard = "hardmode_";
    // The length check keeps substr() from throwing for a bare "hardmode", which is shorter than
    // the prefix.
    bool isHard = levelName.starts_with("hardmode") && levelName.size() >= hard.size();
    return {"gen_" + (isHard ? "world_" + levelName.substr(hard.size()) : levelName), "gen_map_" + levelName};
}

Task<std::shared_ptr<AssetBundle>> PlayModeShared::LoadWorldBundle(Mode mode, BundleNames names) {
    co_await AssetBundleLoader::LoadAssetBundles(mode, sharedBundle);
    co_await AssetBundleLoader::LoadAssetBundles(mode, names.objects);
    auto scenes = co_await AssetBundleLoader::LoadAssetBundles(mode, names.scene);
    co_return scenes;
}

Task<std::shared_ptr<SceneLoading>> PlayModeShared::ChangeSceneFromBundle(Mode mode, std::string levelName) {
    auto names = ExtractBundleNamesForLevel(levelName);
    auto scenes = co_await LoadWorldBundle(mode, names);
    Runtime::Context().InitPoolPresets(AssetBundleLoader::GetLoadedBundle(names.objects)->FindAll<PoolPreset>());
    auto known = scenes->SceneNames();
    // The match ignores case, but Load() gets the spelling that the bundle itself uses.
    auto scene = std::ranges::find_if(known, [&](auto& name) { return EqualsIgnoringCase(name, levelName); });
    if (scene == known.end()) throw Error(fmt::format("Scene {} not found in {}", levelName, fmt::join(known, ", ")));
    co_return Engine::Scenes().Load(*scene);
}

Task<IPlayModeSettings::Enemies> PlayModeShared::LoadAllWorldBundles(Mode mode) {
    IPlayModeSettings::Enemies all;
    // Iterates over a copy, because the settings could change while the loop is suspended in
    // co_await.
    for (auto& level : std::vector(Runtime::GameSettings().data.levels)) {
        auto names = ExtractBundleNamesForLevel(level.name);
        co_await LoadWorldBundle(mode, names);
        // A normal level and its hard one share an objects bundle, so the same enemy can turn up
        // twice.
        for (auto& enemy : AssetBundleLoader::GetLoadedBundle(names.objects)->FindAll<EnemyDesignerData>())
            if (!std::ranges::count(all, enemy)) all.push_back(enemy);
    }
    co_return all;
}
