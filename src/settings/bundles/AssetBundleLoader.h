#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/loading/InitializationService.h"
#include "engine/flow/Task.h"
#include "engine/world/Assets.h"

/// Assets and scenes that aren't packaged with the game, but delivered separately.
class AssetBundle {
public:
    virtual ~AssetBundle() = default;
    virtual std::vector<std::shared_ptr<Asset>> Assets() const = 0;
    virtual std::vector<std::string> SceneNames() const = 0;

    template <class T>
    std::vector<std::shared_ptr<T>> FindAll() const {
        std::vector<std::shared_ptr<T>> found;
        for (auto& asset : Assets())
            if (auto one = std::dynamic_pointer_cast<T>(asset)) found.push_back(one);
        return found;
    }
};

/// Delivers bundles by name, and opens those that are files in the player's folder. Returns nullptr if there is no such
/// bundle.
class IAssetBundleSource {
public:
    virtual ~IAssetBundleSource() = default;
    virtual Task<std::shared_ptr<AssetBundle>> Deliver(std::string name) = 0;
    virtual Task<std::shared_ptr<AssetBundle>> Open(std::string file) = 0;
};

/// Holds the loaded bundles by name, and downloads bundles from a server.
class AssetBundleLoader {
public:
    enum class AssetQuality { HD, SD };
    /// In this order: bundles delivered by the device; no bundles; bundles from a local folder, built for iOS or for
    /// Android.
    enum class LoadBundleMode { OnDevice, Editor, EditorLikeIOS, EditorLikeAndroid };

    /// Desktops deliver no bundles: until another source is set, every load fails with an error.
    static void SetSource(std::shared_ptr<IAssetBundleSource>);

    static bool IsBundleLoaded(const std::string& name);
    /// Throws when the bundle isn't loaded.
    static std::shared_ptr<AssetBundle> GetLoadedBundle(const std::string& name);
    static void RegisterBundle(const std::string& name, std::shared_ptr<AssetBundle>);
    static Task<std::shared_ptr<AssetBundle>> LoadAssetBundles(LoadBundleMode, std::string bundleName);

    static std::string ClearBundleExtension(const std::string& name);  ///< removes the ending ".hd" or ".sd"
    /// Finds an asset in a loaded bundle of either quality. Returns nullptr if the bundle lacks it, and throws if the
    /// bundle isn't loaded.
    static std::shared_ptr<Asset> LoadAsset(const std::string& bundleName, const std::string& assetName);

    /// Downloads the server's bundles into the player's folder if they have changed, and loads all of them. Without a
    /// network, it loads those of the last download.
    static Task<> DownloadAsync(AssetQuality useQuality, std::function<void(float part)> processCompleteNotify = {});
};

/// The stage of the start that loads the bundles which the play mode needs.
class AssetBundleLoaderService : public InitializationService {
public:
    std::string Title() const override { return "Services.AssetBundleLoaderService"; }
    bool CanParallel() const override { return true; }
    Routine Init(InitializationSharedData&, Process) override;
};
