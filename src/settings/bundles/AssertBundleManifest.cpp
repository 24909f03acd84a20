/*
 * Reads the server's manifest of bundles and works out in which order to load them. Parse() turns
 * the YAML text into entries, each with a bundle and the bundles it depends on, and splits every
 * file name into a name and a quality. LoadingOrder() then drops the files of the other quality
 * and sorts the rest by their dependencies.
 */
#include "settings/bundles/AssertBundleManifest.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/data/Document.h"

// The name is a copy and is initialized before the path takes over the text by a move, as the
// members are declared in that order. "maps.hd" gives the path "maps.hd", the name "maps" and the
// quality HD; the 3 is the length of either ending.
AssertBundleManifest::BundleInfo::BundleInfo(std::string fileName) : name(fileName), path(std::move(fileName)) {
    if (path.ends_with(".hd")) quality = BundleQuality::HD;
    if (path.ends_with(".sd")) quality = BundleQuality::SD;
    if (quality != BundleQuality::None) name.resize(name.size() - 3);
}

/// Reads a token or a name as a text, even if it looks like a number.
static std::string Text(const Value& value) {
    return value.IsText() ? value.AsText() : value.IsNull() ? "" : WriteJson(value);
}

static const Value::Map& MapOrNone(const Value& value) {
    // Static, because the function returns a reference that must outlive the call.
    static const Value::Map none;
    return value.IsNull() ? none : value.AsMap();
}

AssertBundleManifest AssertBundleManifest::Parse(std::string_view yaml) {
    auto document = ParseYaml(yaml, "the manifest of the bundles");
    AssertBundleManifest manifest;
    manifest.CRC = Text(document["CRC"]);
    for (auto& [key, info] : MapOrNone(document["AssetBundleManifest"]["AssetBundleInfos"])) {
        Entry entry{BundleInfo(Text(info["Name"])), {}};
        for (auto& [number, dependency] : MapOrNone(info["Dependencies"]))
            entry.dependencies.emplace_back(Text(dependency));
        manifest.entries.push_back(std::move(entry));
    }
    return manifest;
}

// Repeatedly takes the first entry with no open dependencies and strikes it from the others. If
// "menu" needs "ui.sd" and HD is wanted, "ui.sd" is dropped, "ui.hd" comes first, and its name
// "ui" then frees "menu".
std::vector<AssertBundleManifest::BundleInfo> AssertBundleManifest::LoadingOrder(BundleQuality quality) const {
    auto left = entries;
    std::erase_if(left, [&](auto& entry) {
        return entry.bundle.quality != BundleQuality::None && entry.bundle.quality != quality;
    });
    std::vector<BundleInfo> order;
    while (!left.empty()) {
        auto next = std::ranges::find_if(left, [](auto& entry) { return entry.dependencies.empty(); });
        // Also reached when a dependency names a bundle that isn't in the list, since nothing ever
        // strikes it out.
        if (next == left.end()) throw Error("Bundle circle dependencies");
        // Copied before the erase, which invalidates the iterator; the loop below therefore reads
        // order.back().
        order.push_back(next->bundle);
        left.erase(next);
        for (auto& entry : left)  // a dependency names a bundle without its quality, so either quality satisfies it
            std::erase_if(entry.dependencies, [&](auto& needed) { return needed.name == order.back().name; });
    }
    return order;
}
