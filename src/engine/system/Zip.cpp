/*
 * Unpacks an archive from memory into a folder that appears only when it is complete. Unzip lets
 * ExtractAll fill a sibling folder whose name ends with "~", and then Files::Replace puts it in
 * place. An error while unpacking deletes the sibling and leaves the target as it was. All files
 * of an archive share one limit of bytes.
 */
#include "engine/system/Zip.h"

#include <fmt/format.h>
#include <sys/stat.h>
#include <zip.h>

#include <fstream>
#include <memory>
#include <vector>

#include "engine/base/Error.h"
#include "engine/system/Files.h"

namespace fs = std::filesystem;

using Archive = std::unique_ptr<zip_t, decltype(&zip_discard)>;

// The archive reads from `bytes` without copying them, so they must outlive it. Closing with
// zip_discard never writes anything back.
static Archive Open(std::string_view bytes) {
    zip_error_t problem;
    zip_error_init(&problem);
    auto* source = zip_source_buffer_create(bytes.data(), bytes.size(), 0, &problem);
    auto* archive = source ? zip_open_from_source(source, ZIP_RDONLY, &problem) : nullptr;
    if (!archive) {
        std::string text = zip_error_strerror(&problem);
        zip_error_fini(&problem);
        // An opened archive owns its source, but after a failure it still belongs to this
        // function. The text was copied before, since it belongs to `problem`.
        zip_source_free(source);
        throw Error(fmt::format("the archive can't be read: {}", text));
    }
    return {archive, zip_discard};
}

static bool IsLink(zip_t* archive, zip_uint64_t index) {
    zip_uint8_t system = 0;
    zip_uint32_t attributes = 0;
    zip_file_get_external_attributes(archive, index, 0, &system, &attributes);
    // For archives made on Unix, the upper 16 bits hold the file mode: 0xA1FF0000 gives 0xA1FF,
    // which is a link.
    return system == ZIP_OPSYS_UNIX && S_ISLNK(attributes >> 16);
}

/// Extracts a file, and subtracts its size from `left`, the number of bytes that are still allowed.
static void Extract(zip_t* archive, zip_uint64_t index, const fs::path& to, std::uint64_t& left) {
    std::unique_ptr<zip_file_t, decltype(&zip_fclose)> from(zip_fopen_index(archive, index, 0), zip_fclose);
    if (!from) throw Error(fmt::format("{}: {}", to.filename().string(), zip_strerror(archive)));
    fs::create_directories(to.parent_path());
    std::ofstream file(to, std::ios::binary);
    std::vector<char> room(1 << 16);
    zip_int64_t count;
    while ((count = zip_fread(from.get(), room.data(), room.size())) > 0) {
        // Counts the bytes that really come out, not the size stated in the archive. With 100000
        // left, a first part of 65536 leaves 34464, and another full part throws before it is
        // written.
        if (std::uint64_t(count) > left) throw Error("the archive is too large");
        left -= std::uint64_t(count);
        file.write(room.data(), count);
    }
    if (count < 0) throw Error(fmt::format("{}: {}", to.filename().string(), zip_file_strerror(from.get())));
    // A stream stays in its failed state, so this one check also reports earlier writes that
    // failed.
    if (!file.flush()) throw Error(fmt::format("{} can't be written", to.string()));
}

static void ExtractAll(std::string_view bytes, const fs::path& target, std::uint64_t most) {
    fs::create_directories(target);
    auto archive = Open(bytes);
    auto count = zip_uint64_t(zip_get_num_entries(archive.get(), 0));
    if (count == 0) throw Error("the archive is empty");
    for (zip_uint64_t index = 0; index < count; ++index) {
        const char* name = zip_get_name(archive.get(), index, 0);
        if (!name) throw Error("the archive has a file without a name");
        // Throws for a name that leads out of the target, which ends the unpacking of the whole
        // archive.
        fs::path path = PathInside(target, name);
        if (std::string_view(name).ends_with('/'))
            fs::create_directories(path);
        else if (!IsLink(archive.get(), index))
            Extract(archive.get(), index, path, most);
    }
}

void Unzip(std::string_view bytes, Files& files, std::string_view folder, std::uint64_t most) {
    std::string aside = fmt::format("{}~", folder);
    // Remains of an interrupted run would otherwise mix with the new files.
    files.Delete(aside);
    try {
        ExtractAll(bytes, files.Path(aside), most);
    } catch (...) {
        files.Delete(aside);  // frees the disk, as the unpacked files may be large
        throw;
    }
    files.Replace(folder, aside);
}
