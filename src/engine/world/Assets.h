#pragma once

#include <concepts>
#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Data.h"

/// Data that content refers to by name: `Coins` is loaded from "Coins.FloatVariable.yaml". Each asset is loaded only
/// once.
class Asset {
public:
    using Family = Asset;
    virtual ~Asset() = default;
    const std::string& Name() const { return name; }

    /// Reads the asset's file. For most classes, their FIELDS are enough. A file can be based on another asset of the
    /// same type, and then only contains the differences:
    ///
    ///     like: Winter
    ///     floor: "#e4dcf8"
    virtual void ReadFile(const Value& content, void* self, const Type& type, Reading& how);
    virtual void OnLoad() {}  ///< called when all fields were read

private:
    friend class Assets;
    std::string name;
};

/// Finds the files of the game's content by their names, in any folder.
class Assets {
public:
    explicit Assets(std::vector<std::filesystem::path> folders);

    /// Throws if there is no asset of this name and type.
    template <class T>
    std::shared_ptr<T> Load(std::string_view name) {
        auto found = Find<T>(name);
        if (!found) ThrowMissing(name, T::describedName);
        return found;
    }
    /// Returns nullptr if there is no asset of this name. Also finds assets of classes derived from T.
    template <class T>
    std::shared_ptr<T> Find(std::string_view name) {
        for (bool exactly : {true, false})  // prefers the exact type, since a derived type may use the same name
            for (auto [entry, end] = files.equal_range(name); entry != end; ++entry)
                if (entry->second.type != "" && (entry->second.type == T::describedName) == exactly)
                    if (auto asset = std::dynamic_pointer_cast<T>(Load(entry->first, entry->second))) return asset;
        return nullptr;
    }

    /// Returns an asset of exactly this type. Throws if there is none.
    std::shared_ptr<Asset> Load(std::string_view name, std::string_view type);

    /// Returns the path of a file that isn't an asset, by its full name. Throws if there is none.
    std::filesystem::path File(std::string_view fileName) const;
    std::string Text(std::string_view fileName) const;
    bool HasFile(std::string_view fileName) const { return files.contains(fileName); }
    /// Returns the names of all assets of a type.
    std::vector<std::string> NamesOf(std::string_view type) const;
    /// Whether the asset's file was read already. Throws if there is no such asset.
    bool IsLoaded(std::string_view name, std::string_view type) { return EntryOf(name, type).loaded != nullptr; }
    /// Returns the path of an asset's file. Throws if there is none.
    std::filesystem::path PathOf(std::string_view name, std::string_view type);
    /// Loads all assets, so that all errors in them are logged.
    void LoadAll();

private:
    struct Entry {
        std::string path;  // as text, since a std::filesystem::path needs ten times the memory
        std::string type;  // type of the asset; empty for other files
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

/// In content, a field for an asset contains the asset's name.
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
