#pragma once

#include <concepts>
#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Data.h"

/// Data that is loaded by its name, `Coins` from "Coins.FloatVariable.yaml". The same name gives the same asset.
class Asset {
public:
    using Family = Asset;
    virtual ~Asset() = default;
    const std::string& Name() const { return name; }

    /// Fills the asset from its file; most just have FIELDS. One that is much like another of its type says so, and
    /// then only what sets it apart:
    ///
    ///     like: Winter
    ///     floor: "#e4dcf8"
    virtual void ReadFile(const Value& content, void* self, const Type& type, Reading& how);
    virtual void OnLoad() {}  ///< called when its fields have been read

private:
    friend class Assets;
    std::string name;
};

/// Finds the game's content by name, in whatever folder it lies.
class Assets {
public:
    explicit Assets(std::vector<std::filesystem::path> folders);

    /// Throws when there is none of that name and type.
    template <class T>
    std::shared_ptr<T> Load(std::string_view name) {
        auto found = Find<T>(name);
        if (!found) ThrowMissing(name, TypeOf<T>().name);
        return found;
    }
    /// Nullptr when there is none. Also finds assets of a class derived from T.
    template <class T>
    std::shared_ptr<T> Find(std::string_view name) {
        for (bool exactly : {true, false})  // exact types first, so that a hero's model is found without the template
            for (auto [entry, end] = files.equal_range(name); entry != end; ++entry)
                if (entry->second.type != "" && (entry->second.type == TypeOf<T>().name) == exactly)
                    if (auto asset = std::dynamic_pointer_cast<T>(Load(entry->first, entry->second))) return asset;
        return nullptr;
    }

    /// The asset of exactly this type. Throws when there is none.
    std::shared_ptr<Asset> Load(std::string_view name, std::string_view type);

    /// A file of any other kind, by its whole name. Throws when there is none.
    std::filesystem::path File(std::string_view fileName) const;
    std::string Text(std::string_view fileName) const;
    bool HasFile(std::string_view fileName) const { return files.contains(fileName); }
    /// The names of all assets of a type, for checks and lists.
    std::vector<std::string> NamesOf(std::string_view type) const;
    /// Where the file of an asset lies. Throws when there is none.
    std::filesystem::path PathOf(std::string_view name, std::string_view type);
    /// Reads every asset of every type, so that what is wrong with any of them is logged.
    void LoadAll();

private:
    struct Entry {
        std::filesystem::path path;
        std::string type;  // empty: found by its whole file name
        std::shared_ptr<Asset> loaded;
    };
    std::shared_ptr<Asset> Load(const std::string& name, Entry&);
    Entry& EntryOf(std::string_view name, std::string_view type);
    [[noreturn]] static void ThrowMissing(std::string_view name, std::string_view type);

    std::multimap<std::string, Entry, std::less<>> files;
};

std::string ReadTextFile(const std::filesystem::path&);

template <class T>
std::shared_ptr<T> LoadAsset(std::string_view name);

/// In content, a field that holds an asset has its name.
template <std::derived_from<Asset> T>
struct Describe<std::shared_ptr<T>> {
    static Type Make() {
        Type type = described::Common<std::shared_ptr<T>>(Type::Kind::Custom, "asset");
        type.read = [](void* place, const Value& from, Reading&) {
            auto& asset = *static_cast<std::shared_ptr<T>*>(place);
            asset = from.IsNull() || from.AsText().empty() ? nullptr : LoadAsset<T>(from.AsText());
        };
        type.write = [](const void* place) {
            auto& asset = *static_cast<const std::shared_ptr<T>*>(place);
            return asset ? Value(asset->Name()) : Value();
        };
        return type;
    }
};

#include "engine/Engine.h"

template <class T>
std::shared_ptr<T> LoadAsset(std::string_view name) {
    return Engine::Assets().Load<T>(name);
}
