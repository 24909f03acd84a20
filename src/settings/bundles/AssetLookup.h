#pragma once

#include <filesystem>
#include <memory>
#include <string>

#include "engine/base/Error.h"
#include "engine/world/Template.h"
#include "settings/bundles/AssetBundleLoader.h"

enum class AssetLookupSource { AssetBundle, Link };
NAMES(AssetLookupSource, AssetBundle, Link)

/// Names an asset that is either packaged with the game or part of a bundle.
struct AssetLookup {
    AssetLookupSource source = AssetLookupSource::AssetBundle;
    std::string bundleName, assetName;
    std::shared_ptr<Template> link;
    std::string so;  ///< the name of a linked asset that isn't a template

    std::string name() const {
        if (source == AssetLookupSource::AssetBundle) return std::filesystem::path(assetName).stem();
        return link ? link->Name() : so;
    }

    /// A component of the template; nullptr when there is no such template or component.
    template <class T>
    const T* LoadAsset() const {
        auto found = source == AssetLookupSource::Link ? link : std::dynamic_pointer_cast<Template>(FromBundle());
        return found ? found->Root().Find<T>() : nullptr;
    }

    /// Nullptr when there is no such asset. Throws when it has another type.
    template <class T>
    std::shared_ptr<T> LoadScriptableObjectAsset() const {
        if (source == AssetLookupSource::Link) return so.empty() ? nullptr : ::LoadAsset<T>(so);
        auto found = FromBundle();
        auto typed = std::dynamic_pointer_cast<T>(found);
        if (found && !typed) throw Error("the asset " + found->Name() + " is of another type");
        return typed;
    }

    FIELDS(AssetLookup, source, bundleName, assetName, link, so)

private:
    std::shared_ptr<Asset> FromBundle() const {
        return bundleName.empty() || assetName.empty() ? nullptr : AssetBundleLoader::LoadAsset(bundleName, assetName);
    }
};
