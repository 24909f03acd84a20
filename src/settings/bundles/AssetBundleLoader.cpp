/*
 * Keeps the loaded bundles in one shared registry and fills it from a replaceable source or from a
 * server. LoadAssetBundles() asks the source for a single bundle, while DownloadAsync() mirrors
 * the server's files into a local folder and opens them from there. Both pass through
 * RegisterBundle(), which rejects a null bundle, so the registry holds only real ones. Assets can
 * be looked up once their bundle is registered.
 */
#include "settings/bundles/AssetBundleLoader.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/Runtime.h"
#include "core/device/Net.h"
#include "engine/EngineLocal.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/data/OrderedMap.h"
#include "engine/system/Files.h"
#include "engine/system/GameInfo.h"
#include "engine/system/Preferences.h"
#include "settings/bundles/AssertBundleManifest.h"
#include "settings/bundles/PlayModeSettings.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/ExternalServices.h"

constexpr const char* cacheFolder = "bundles";
constexpr const char* cachedManifest = "bundles/AssertBundleManifest";
constexpr const char* crcKey = "Environment.AssetBundleLoader.CRC";

namespace {

// The source until SetSource() is called. Its nullptr becomes an error in RegisterBundle().
struct NoBundles : IAssetBundleSource {
    Task<std::shared_ptr<AssetBundle>> Deliver(std::string) override { co_return nullptr; }
    Task<std::shared_ptr<AssetBundle>> Open(std::string) override { co_return nullptr; }
};

struct Loaded {
    std::shared_ptr<IAssetBundleSource> source = std::make_shared<NoBundles>();
    OrderedMap<std::string, std::shared_ptr<AssetBundle>> bundles;
};

}  // namespace

static Loaded& LoadedBundles() {
    return EngineLocal<Loaded>();
}

// Replaces the source for later requests only; bundles that are already registered stay.
void AssetBundleLoader::SetSource(std::shared_ptr<IAssetBundleSource> source) {
    LoadedBundles().source = std::move(source);
}

// Compares the exact name, unlike LoadAsset(): after "maps" is registered, "maps.hd" counts as not
// loaded here.
bool AssetBundleLoader::IsBundleLoaded(const std::string& name) {
    return LoadedBundles().bundles.contains(name);
}

std::shared_ptr<AssetBundle> AssetBundleLoader::GetLoadedBundle(const std::string& name) {
    if (auto* bundle = LoadedBundles().bundles.Find(name)) return *bundle;
    throw Error(fmt::format("Bundle {} not loaded", name));
}

// A second bundle of the same name replaces the first.
void AssetBundleLoader::RegisterBundle(const std::string& name, std::shared_ptr<AssetBundle> bundle) {
    if (!bundle) throw Error(fmt::format("Failed to load {} asset bundle", name));
    LoadedBundles().bundles[name] = std::move(bundle);
    Log::Info(fmt::format("<color=green>AssetBundleLoader</color> <color=white>::LOAD::</color> - {}", name));
}

// Not a coroutine itself: it throws at once for the mode Editor, and the reference to the name is
// used up before it returns the source's task.
static Task<std::shared_ptr<AssetBundle>> RequestBundle(AssetBundleLoader::LoadBundleMode mode,
                                                        const std::string& name) {
    using enum AssetBundleLoader::LoadBundleMode;
    if (mode == Editor) throw Error("Load bundles in editor not supported");
    if (mode == EditorLikeIOS) return LoadedBundles().source->Open("AssetBundles/iOS/" + name);
    if (mode == EditorLikeAndroid) return LoadedBundles().source->Open("AssetBundles/Android/" + name);
    return LoadedBundles().source->Deliver(name);
}

// A bundle that is already registered is returned without another request, whatever the mode is.
Task<std::shared_ptr<AssetBundle>> AssetBundleLoader::LoadAssetBundles(LoadBundleMode mode, std::string bundleName) {
    if (!IsBundleLoaded(bundleName)) {
        auto bundle = co_await RequestBundle(mode, bundleName);
        RegisterBundle(bundleName, bundle);
    }
    co_return GetLoadedBundle(bundleName);
}

std::string AssetBundleLoader::ClearBundleExtension(const std::string& name) {
    return AssertBundleManifest::BundleInfo(name).name;
}

std::shared_ptr<Asset> AssetBundleLoader::LoadAsset(const std::string& bundleName, const std::string& assetName) {
    auto& bundles = LoadedBundles().bundles;
    // Both sides lose their ending, so a request for "maps.hd" finds a bundle registered as "maps"
    // or as "maps.sd".
    auto wanted = ClearBundleExtension(bundleName);
    auto bundle =
        std::ranges::find_if(bundles, [&](auto& loaded) { return ClearBundleExtension(loaded.first) == wanted; });
    if (bundle == bundles.end()) {
        std::vector<std::string> names;
        for (auto& [name, loaded] : bundles) names.push_back(name);
        throw Error(fmt::format("Bundle {} not found. Loaded bundles: {}", bundleName, fmt::join(names, ", ")));
    }
    // Collected for the message below, which lists what the bundle does contain if the search
    // fails.
    std::vector<std::string> names;
    for (auto& asset : bundle->second->Assets()) {
        names.push_back(asset->Name());
        if (asset->Name() != assetName) continue;
        Log::Info(fmt::format("Load asset in {} with name {}: FOUND", bundleName, assetName));
        return asset;
    }
    Log::Error(fmt::format("Load asset in {} with name {}: NOT FOUND", bundleName, assetName));
    Log::Info(fmt::format("Assets in bundle {}: {}", bundle->first, fmt::join(names, ",")));
    return nullptr;
}

/// Returns the manifest's text, and true if the download failed and this is the copy of an earlier one.
static Task<std::pair<std::string, bool>> FetchManifest(std::string address) {
    // Kept beyond the handler, so that the original download error can be thrown if there is no
    // earlier copy to fall back on.
    std::exception_ptr failure;
    try {
        auto text = co_await Net::DownloadAsync(address);
        co_return std::pair(text, false);
    } catch (...) {
        failure = std::current_exception();
    }
    if (!Engine::Files().Exists(cachedManifest)) std::rethrow_exception(failure);
    co_return std::pair(Engine::Files().Read(cachedManifest), true);
}

/// The path where a downloaded bundle is kept. Throws if the bundle's name leads out of the folder: the manifest with
/// the names comes from a server.
static std::string CachedFile(const AssertBundleManifest::BundleInfo& bundle) {
    // Uses the name without its quality, so the HD and SD files of a bundle share one place and
    // the later download overwrites the earlier one.
    return PathInside(cacheFolder, bundle.name).string();
}

// Takes its parameters by value, because a coroutine can be suspended after the caller's
// temporaries are gone. It asks for all sizes first, since the progress needs the total before the
// first download starts.
static Task<> Mirror(std::string folder, std::vector<AssertBundleManifest::BundleInfo> bundles,
                     std::function<void(float)> notify) {
    std::vector<std::uint64_t> sizes;
    std::uint64_t total = 0, done = 0;
    for (auto& bundle : bundles) {
        auto size = co_await Net::FetchContentSize(folder + "/" + bundle.path);
        sizes.push_back(size);
        total += size;
    }
    for (std::size_t i = 0; i < bundles.size(); ++i) {
        Net::DownloadProgress tell;
        // Without a total there would be a division by zero, so nothing is reported then. The
        // lambda copies `done` as it is before this file: with sizes of 100 and 300, 150 bytes of
        // the second give (100 + 150) / 400 = 0.625.
        if (notify && total)
            tell = [=](std::uint64_t received, float) { notify(float(done + received) / float(total)); };
        auto bytes = co_await Net::DownloadAsync(folder + "/" + bundles[i].path, tell);
        done += sizes[i];
        Engine::Files().Write(CachedFile(bundles[i]), bytes);
    }
}

Task<> AssetBundleLoader::DownloadAsync(AssetQuality useQuality, std::function<void(float)> processCompleteNotify) {
    using Quality = AssertBundleManifest::BundleQuality;
    // The game's version is part of the address, so each version has its own set of bundles.
    auto folder =
        fmt::format("{}/{}/assets/Android", Runtime::ConstantGameSettings().es->settings, Engine::Game().version);
    auto fetched = co_await FetchManifest(folder + "/Android.manifest");
    auto& [text, isOffline] = fetched;
    auto manifest = AssertBundleManifest::Parse(text);
    auto bundles = manifest.LoadingOrder(useQuality == AssetQuality::HD ? Quality::HD : Quality::SD);
    // CachedFile() throws for invalid names, so nothing is downloaded then.
    for (auto& bundle : bundles) CachedFile(bundle);

    // An equal CRC means that the files of the last download are used again.
    if (!isOffline && manifest.CRC != Engine::Preferences().Text(crcKey)) {
        co_await Mirror(folder, bundles, processCompleteNotify);
        Engine::Files().Write(cachedManifest, text);
        // Written last: if a download or a write throws, the old CRC remains, and the next run
        // with a connection sees a difference and downloads again.
        Engine::Preferences().Set(crcKey, manifest.CRC);
    }
    // The order from LoadingOrder() matters here, as each bundle is opened after those it depends
    // on. A bundle that can't be opened ends the loop with an error, while the earlier ones stay
    // registered.
    for (auto& bundle : bundles) {
        Log::Info("Load Asset Bundle " + bundle.path);
        auto opened = co_await LoadedBundles().source->Open(CachedFile(bundle));
        RegisterBundle(bundle.name, opened);
    }
}

// Leaves the choice to the play mode, which may load packaged data and no bundle at all.
Routine AssetBundleLoaderService::Init(InitializationSharedData&, Process) {
    co_await PlayModeSettingsProvider::Load().LoadInitAssetBundles();
}
