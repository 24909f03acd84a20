#pragma once

#include <string>
#include <string_view>
#include <vector>

/// The list of the bundles on a server. Some come in two qualities, as files that end in ".hd" and ".sd".
class AssertBundleManifest {
public:
    enum class BundleQuality { None, HD, SD };
    struct BundleInfo {
        explicit BundleInfo(std::string fileName);
        std::string name, path;
        BundleQuality quality = BundleQuality::None;
    };

    std::string CRC;  ///< a token that changes whenever a bundle on the server changes

    static AssertBundleManifest Parse(std::string_view yaml);
    /// The bundles of this quality, and those that have only one, sorted so that each comes after all that it depends
    /// on.
    std::vector<BundleInfo> LoadingOrder(BundleQuality) const;

private:
    struct Entry {
        BundleInfo bundle;
        std::vector<BundleInfo> dependencies;
    };
    std::vector<Entry> entries;
};
