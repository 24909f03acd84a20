#pragma once

#include <filesystem>
#include <string>
#include <string_view>

/// The player's data folder. Names of files may contain subfolders, as in "Data/1.json", but can't lead out of this
/// folder. If the disk refuses an operation, an Error with the name of the file is thrown.
class Files {
public:
    explicit Files(std::filesystem::path folder) : folder(std::move(folder)) {}
    Files(const Files&) = delete;
    ~Files();
    /// Returns the default data folder for a game of this name on this device.
    static std::filesystem::path UsualFolder(std::string_view game);

    /// Locks the folder, so that only one running game uses it. Throws if another one has locked it. If the folder
    /// can't be created, nothing happens here, but the first save will throw.
    void Claim();

    std::filesystem::path Path(std::string_view name) const;
    /// Throws if the disk doesn't tell whether the file exists. Otherwise, a file that can't be reached at the moment
    /// might be overwritten by a new one.
    bool Exists(std::string_view name) const;
    std::string Read(std::string_view name) const;
    /// Writes a file. The data is on the disk when the function returns. If the game or the device stops meanwhile, the
    /// file has either its complete old content or its complete new content.
    void Write(std::string_view name, std::string_view bytes);
    /// Appends all of the bytes to a file, or none. It doesn't wait for the disk, so a power cut may lose the last
    /// records. A file that has reached `limit` is first renamed to "name.1", which replaces the previous file of that
    /// name.
    void Append(std::string_view name, std::string_view bytes, std::size_t limit);
    /// Deletes a file, or a folder with its content. Has no effect if it doesn't exist.
    void Delete(std::string_view name);
    /// Replaces the file or folder `name` by the finished one called `by`, which must be completely written.
    void Replace(std::string_view name, std::string_view by);

private:
    std::filesystem::path folder;
    int claim = -1;  // open and locked folder; if the game crashes, the system unlocks it
};

/// Returns the path of a name inside a folder. Throws if the name would lead out of the folder.
std::filesystem::path PathInside(const std::filesystem::path& folder, std::string_view name);
