/*
 * Keeps files below one folder, using POSIX calls where the order of steps on the disk matters.
 * Names of files are first turned into paths by PathInside, which refuses those that lead out.
 * Write prepares the new content beside its target, syncs it, renames it over the target and then
 * syncs the parent folder; Replace does the same with content that is already finished. Append
 * trades this protection for speed and only undoes a record that failed halfway.
 */
#include "engine/system/Files.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <tuple>

#include "engine/base/Error.h"
#include "engine/base/Letters.h"
#include "engine/world/Assets.h"

namespace fs = std::filesystem;

// Call this directly after the failed system call, since any call in between may change errno.
[[noreturn]] static void Fail(const fs::path& path) {
    throw Error(fmt::format("{}: {}", path.string(), std::strerror(errno)));
}

namespace {

struct OpenFile {
    // Mode 0600 lets only the owner use a newly created file, and O_CLOEXEC keeps the descriptor
    // out of programs started later. If opening fails, the constructor throws, so the destructor
    // doesn't run and never closes a negative number.
    OpenFile(const fs::path& path, int how) : path(path), number(open(path.c_str(), how | O_CLOEXEC, 0600)) {
        if (number < 0) Fail(path);
    }
    ~OpenFile() { close(number); }

    void Write(std::string_view bytes) {
        // The system may take only a part of the bytes, or be interrupted by a signal before it
        // takes any. If 4 of 10 bytes were written, the next turn offers the other 6.
        while (!bytes.empty()) {
            ssize_t written = write(number, bytes.data(), bytes.size());
            if (written < 0 && errno != EINTR) Fail(path);
            if (written > 0) bytes.remove_prefix(std::size_t(written));
        }
    }
    void Sync() {
        if (fsync(number) != 0) Fail(path);
    }

    // Only a reference, so the path given to the constructor must outlive this object.
    const fs::path& path;
    int number;
};

}  // namespace

/// Writes the folder of a path to the disk. Only then does a renamed file survive a power cut.
static void SyncFolderOf(const fs::path& path) {
    fs::path folder = path.parent_path();
    OpenFile(folder, O_RDONLY | O_DIRECTORY).Sync();
}

fs::path Files::UsualFolder(std::string_view game) {
    std::string name = LowerCase(game);
    // An empty variable counts as unset. Without it, a home of "/home/a" gives
    // "/home/a/.local/share/" and the name in lower case.
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data) return fs::path(data) / name;
    const char* home = std::getenv("HOME");
    return fs::path(home ? home : ".") / ".local" / "share" / name;
}

Files::~Files() {
    if (claim >= 0) close(claim);
}

void Files::Claim() {
    std::error_code toldAtTheFirstSave;
    fs::create_directories(folder, toldAtTheFirstSave);
    // A second call reuses the open descriptor. Locking again through the same one succeeds, while
    // a newly opened one would collide with the game's own lock.
    if (claim < 0) claim = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    // Only a lock held by someone else is an error. On a file system that has no locks, the game
    // runs without one.
    if (claim >= 0 && flock(claim, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
        throw Error(fmt::format("The game is already running with the folder {}.", folder.string()));
}

fs::path PathInside(const fs::path& folder, std::string_view name) {
    // Normalizing comes first, so that ".." inside a name is resolved before the check: "a/../b"
    // becomes "b" and is accepted, "a/../../b" becomes "../b" and is refused. This works on the
    // text alone, so the file needn't exist.
    fs::path inner = fs::path(name).lexically_normal();
    if (inner.empty() || inner == "." || inner.is_absolute() || *inner.begin() == "..")
        throw Error(fmt::format("\"{}\" isn't a name inside of {}", name, folder.string()));
    return folder / inner;
}

fs::path Files::Path(std::string_view name) const {
    return PathInside(folder, name);
}

bool Files::Exists(std::string_view name) const {
    fs::path path = Path(name);
    std::error_code trouble;
    auto type = fs::status(path, trouble).type();
    if (type == fs::file_type::none) throw Error(fmt::format("{}: {}", path.string(), trouble.message()));
    bool isMissing = type == fs::file_type::not_found;
    // status() follows links, so a link without a target looks like a missing file.
    // symlink_status() looks at the link itself and tells the two apart.
    if (isMissing && fs::is_symlink(fs::symlink_status(path, trouble)))
        throw Error(fmt::format("{} is a link to a file that isn't there", path.string()));
    return !isMissing;
}

std::string Files::Read(std::string_view name) const {
    fs::path path = Path(name);
    if (Exists(name) && !fs::is_regular_file(path)) throw Error(fmt::format("{} isn't a file", path.string()));
    return ReadTextFile(path);
}

void Files::Write(std::string_view name, std::string_view bytes) {
    fs::path path = Path(name);
    if (fs::is_symlink(path)) path = fs::canonical(path);  // the player may have moved the file and left a link
    // The new content must lie in the target's own folder, because rename can't move a file to
    // another file system. That's why a link is resolved before this.
    fs::path aside = path;
    aside += "~";
    fs::create_directories(path.parent_path());
    {
        OpenFile file(aside, O_WRONLY | O_CREAT | O_TRUNC);
        file.Write(bytes);
        // Must happen before the renaming. Otherwise a power cut could leave the final name on a
        // file whose content never reached the disk.
        file.Sync();
    }
    if (std::rename(aside.c_str(), path.c_str()) != 0) Fail(path);
    SyncFolderOf(path);
}

void Files::Append(std::string_view name, std::string_view bytes, std::size_t limit) {
    fs::path path = Path(name);
    std::error_code missing;
    auto size = fs::file_size(path, missing);
    if (missing) fs::create_directories(path.parent_path());
    // The size is checked before appending, so a file may exceed the limit by its last record:
    // with a limit of 100, a file of 99 bytes still takes 50 more, and the next call renames it.
    if (!missing && size >= limit) fs::rename(path, fs::path(path) += ".1");
    OpenFile file(path, O_WRONLY | O_CREAT | O_APPEND);
    off_t end = lseek(file.number, 0, SEEK_END);
    try {
        file.Write(bytes);
    } catch (...) {
        std::ignore = ftruncate(file.number, end);  // an incomplete record would damage the next one, too
        throw;
    }
}

void Files::Delete(std::string_view name) {
    fs::path path = Path(name);
    // If nothing was removed, the parent folder may not exist either, and syncing it would throw.
    if (fs::remove_all(path) > 0) SyncFolderOf(path);
}

void Files::Replace(std::string_view name, std::string_view by) {
    fs::path path = Path(name), finished = Path(by);
    {
        OpenFile file(finished, O_RDONLY);
        // Flushes the whole file system that holds `finished`. This covers a folder with all of
        // its files in one call, where fsync would only cover the folder's own entry.
        if (syncfs(file.number) != 0) Fail(finished);
    }
    fs::create_directories(path.parent_path());
    bool swapped = fs::exists(path);
    // The exchange swaps both names in one step, so `name` exists at every moment. Afterwards
    // `finished` holds the old content, which is deleted last. An exchange needs both sides to
    // exist, hence the plain renaming if there is no target yet.
    if (renameat2(AT_FDCWD, finished.c_str(), AT_FDCWD, path.c_str(), swapped ? RENAME_EXCHANGE : 0) != 0) Fail(path);
    SyncFolderOf(path);
    if (swapped) fs::remove_all(finished);
}
