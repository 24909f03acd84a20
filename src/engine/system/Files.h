#pragma once

#include <filesystem>
#include <string>
#include <string_view>

/// The player's own folder, with all that the game keeps between its starts. A name may lead through folders,
/// "Data/1.json", but never out of this one. Whatever the disk refuses throws an Error that names the file.
class Files {
public:
    explicit Files(std::filesystem::path folder) : folder(std::move(folder)) {}
    Files(const Files&) = delete;
    ~Files();
    /// The default folder for a game of that name on this device.
    static std::filesystem::path UsualFolder(std::string_view game);

    /// Locks the folder for this run. Throws when another run has it. When it can't be made, only the first save will
    /// say so.
    void Claim();

    std::filesystem::path Path(std::string_view name) const;
    /// Throws when the disk can't tell: a file that is only out of reach must not be taken for missing and written
    /// anew.
    bool Exists(std::string_view name) const;
    std::string Read(std::string_view name) const;
    /// The bytes are on the disk when it returns. Whatever happens meanwhile, the file has its old content or the new
    /// one, and all of it.
    void Write(std::string_view name, std::string_view bytes);
    /// Quick, for records that may lose their end in a power cut. Adds all of the bytes or none. A file that has
    /// reached `limit` is first renamed to "name.1", in place of the one before.
    void Append(std::string_view name, std::string_view bytes, std::size_t limit);
    /// A file, or a folder with all that is in it; one that isn't there is fine.
    void Delete(std::string_view name);
    /// Puts a finished file or folder in the place of another one, which is then gone.
    void Replace(std::string_view name, std::string_view by);

private:
    std::filesystem::path folder;
    int claim = -1;  // the folder, open and locked; a crash unlocks it, too
};

/// The path of a name inside a folder. Throws for one that would leave it.
std::filesystem::path PathInside(const std::filesystem::path& folder, std::string_view name);
