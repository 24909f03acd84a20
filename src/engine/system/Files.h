#pragma once

#include <filesystem>
#include <string>
#include <string_view>

/// The player's own folder: what the game keeps between its starts. A name may lead through folders, "Data/1.json", but
/// never out of this one. Whatever the disk refuses throws an Error that names the file.
class Files {
public:
    explicit Files(std::filesystem::path folder) : folder(std::move(folder)) {}
    Files(const Files&) = delete;
    ~Files();
    /// Where the game of that name keeps things on this device.
    static std::filesystem::path UsualFolder(std::string_view game);

    /// From now on the folder is this run's alone. Throws when another one has it. One that can't be made has no rival.
    void Claim();

    std::filesystem::path Path(std::string_view name) const;
    /// Throws when the disk can't tell: what is only out of reach mustn't be taken for missing, and written anew.
    bool Exists(std::string_view name) const;
    std::string Read(std::string_view name) const;
    /// On the disk when it returns. Whatever happens meanwhile, the file is the old one or the new one, and whole.
    void Write(std::string_view name, std::string_view bytes);
    /// Quick, for records that may lose their end in a power cut. Adds all of the bytes or none. A file that has
    /// reached `limit` first takes the place of its one predecessor, "name.1".
    void Append(std::string_view name, std::string_view bytes, std::size_t limit);
    /// A file, or a folder with all that is in it; one that isn't there is fine.
    void Delete(std::string_view name);
    /// Puts a finished file or folder in the place of another one, which is then gone.
    void Replace(std::string_view name, std::string_view by);

private:
    std::filesystem::path folder;
    int claim = -1;  // the folder, open and locked; a crash lets go of it too
};

/// The path of a name inside a folder. Throws for one that would leave it.
std::filesystem::path PathInside(const std::filesystem::path& folder, std::string_view name);
