#pragma once

#include "settings/bundles/PlayModeSettings.h"

/// Steps shared by the play modes whose levels are in bundles.
struct PlayModeShared {
    using Mode = AssetBundleLoader::LoadBundleMode;
    static constexpr const char* sharedBundle = "gen_shared";  ///< the bundle with the pools that all levels use

    /// The bundles with a level's objects and with its scene. A hard level has the objects of its normal world.
    struct BundleNames {
        std::string objects, scene;
    };
    static BundleNames ExtractBundleNamesForLevel(const std::string& levelName);

    /// Loads all that a level needs, and returns the bundle of its scene.
    static Task<std::shared_ptr<AssetBundle>> LoadWorldBundle(Mode, BundleNames);
    static Task<std::shared_ptr<SceneLoading>> ChangeSceneFromBundle(Mode, std::string levelName);
    /// Loads the bundles of every level in the balance. Returns the enemies in them, each once.
    static Task<IPlayModeSettings::Enemies> LoadAllWorldBundles(Mode);
};
