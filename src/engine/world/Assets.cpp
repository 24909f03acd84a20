/*
 * Indexes the files of the content folders by name and type, and reads an asset when it is first
 * requested. The constructor only records paths. Load() makes the object from its type name, keeps
 * it in its entry so that later requests share it, fills it through ReadFile() and then calls
 * OnLoad(). Files without a type are found by their full name, and Text() reads them anew on each
 * call.
 */
#include "engine/world/Assets.h"

#include <fmt/format.h>

#include <fstream>
#include <set>

#include "engine/base/Error.h"
#include "engine/base/Guarded.h"
#include "engine/base/Log.h"
#include "engine/data/Document.h"
#include "engine/world/Types.h"

namespace fs = std::filesystem;

std::string ReadTextFile(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) throw Error(fmt::format("{} can't be read", path.string()));
    std::string text;
    // The last read() usually fails because the file ends, but gcount() still tells how many bytes
    // arrived. A file of 20000 bytes is appended as 16384 and then 3616.
    for (char piece[1 << 14]; file.read(piece, sizeof piece) || file.gcount() > 0;)
        text.append(piece, std::size_t(file.gcount()));
    if (file.bad()) throw Error(fmt::format("{} can't be read", path.string()));
    return text;
}

void Asset::ReadFile(const Value& content, void* self, const Type& type, Reading& how) {
    auto* other = content.Find("like");
    if (!other) return ReadInto(content, self, type, how);
    // Copies the other asset's fields first, so that those in this file overwrite them. The cast
    // to void* gives the address of the complete object, not that of its Asset part.
    CopyFields(self, dynamic_cast<void*>(Engine::Assets().Load(other->AsText(), type.name).get()), type);
    Value own = content;
    // `like` is an instruction and not a field, so it is removed from a copy before the rest is
    // read.
    std::erase_if(own.AsMap(), [](auto& member) { return member.name == "like"; });
    ReadInto(own, self, type, how);
}

/// Splits the name of a file: "Coins.FloatVariable.yaml" is the FloatVariable "Coins", and "Coin.svg" is the Icon
/// "Coin". All other files keep their full name and have no type.
static std::pair<std::string, std::string> NameAndType(const fs::path& path) {
    fs::path stem = path.stem();
    if (path.extension() == ".svg") return {stem.string(), "Icon"};
    if (path.extension() != ".yaml" || !stem.has_extension()) return {path.filename().string(), ""};
    return {stem.stem().string(), stem.extension().string().substr(1)};
}

Assets::Assets(std::vector<fs::path> folders) {
    for (auto& folder : folders) {
        std::set<fs::path> found;  // sorted, so that files have the same order on every device
        for (auto& entry : fs::recursive_directory_iterator(folder))
            if (entry.is_regular_file()) found.insert(entry.path());
        for (auto& path : found) {
            auto [name, type] = NameAndType(path);
            // A duplicate is logged but still inserted. Entries with equal names keep their order
            // of insertion, so EntryOf() returns the one that was found first, and earlier folders
            // win.
            for (auto [known, end] = files.equal_range(name); known != end; ++known)
                if (known->second.type == type)
                    Log::Error(fmt::format("{}: {} has that name and type too", path.string(), known->second.path));
            files.insert({name, {path.string(), type, nullptr}});
        }
    }
}

std::shared_ptr<Asset> Assets::Load(const std::string& name, Entry& entry) {
    if (entry.loaded) return entry.loaded;
    auto made = Engine::Types().Make<Asset>(entry.type);
    if (!made.thing) throw Error(fmt::format("{}: there is no type \"{}\"", entry.path, entry.type));
    entry.loaded = std::move(made.thing);  // stored before the file is read, since two assets may refer to each other
    entry.loaded->name = name;
    const fs::path path = entry.path;
    auto document = path.filename().string();
    Reading how{.document = document, .strict = true};
    how.onProblem = [](std::string problem) { Log::Error(problem); };
    try {
        auto text = ReadTextFile(path);
        // Only YAML is parsed. Other assets, such as an SVG, get the whole file as a single text.
        Value content = path.extension() == ".yaml" ? ParseYaml(text, document) : Value(text);
        entry.loaded->ReadFile(content, made.self, *made.type, how);
        entry.loaded->OnLoad();
    } catch (...) {
        // The error ends here, and the entry keeps the asset with the fields that were read so
        // far. Later requests return that same object without reading the file again.
        Log::Caught(document);
    }
    return entry.loaded;
}

void Assets::ThrowMissing(std::string_view name, std::string_view type) {
    throw Error(fmt::format("there is no {} \"{}\"", type, name));
}

fs::path Assets::File(std::string_view fileName) const {
    auto found = files.find(fileName);
    if (found == files.end()) throw Error(fmt::format("there is no file \"{}\"", fileName));
    return found->second.path;
}

std::string Assets::Text(std::string_view fileName) const {
    return ReadTextFile(File(fileName));
}

std::vector<std::string> Assets::NamesOf(std::string_view type) const {
    std::vector<std::string> names;
    for (auto& [name, entry] : files)
        if (entry.type == type) names.push_back(name);
    return names;
}

Assets::Entry& Assets::EntryOf(std::string_view name, std::string_view type) {
    for (auto [entry, end] = files.equal_range(name); entry != end; ++entry)
        if (entry->second.type == type) return entry->second;
    ThrowMissing(name, type);
}

std::shared_ptr<Asset> Assets::Load(std::string_view name, std::string_view type) {
    return Load(std::string(name), EntryOf(name, type));
}

fs::path Assets::PathOf(std::string_view name, std::string_view type) {
    return EntryOf(name, type).path;
}

void Assets::LoadAll() {
    for (auto& [name, entry] : files) {
        Guarded(name, [&] {
            // Plain files have an empty type, so there is no object to make for them.
            if (!entry.type.empty()) Load(name, entry);
        });
    }
}
