/*
 * Builds small archives in memory with libzip, so that tests need no archive files.
 */
#pragma once

#include <sys/stat.h>
#include <zip.h>

#include <string>
#include <vector>

/// A file that is added to an archive.
struct PackedFile {
    std::string name, text;
    bool isLink = false;
};

/// Creates a ZIP archive of these files, and returns its content.
inline std::string Pack(const std::vector<PackedFile>& entries) {
    auto* bytes = zip_source_buffer_create(nullptr, 0, 0, nullptr);
    // zip_close releases the archive's reference to the buffer. This second one keeps the bytes
    // readable until zip_source_free.
    zip_source_keep(bytes);
    auto* archive = zip_open_from_source(bytes, ZIP_TRUNCATE, nullptr);
    for (auto& [name, text, isLink] : entries) {
        // libzip doesn't copy the text. It reads it in zip_close, so `entries` must live until
        // then.
        auto* content = zip_source_buffer(archive, text.data(), text.size(), 0);
        auto index = zip_uint64_t(zip_file_add(archive, name.c_str(), content, 0));
        // The upper 16 bits hold the Unix file mode. The text of a link is its target.
        if (isLink) zip_file_set_external_attributes(archive, index, 0, ZIP_OPSYS_UNIX, (S_IFLNK | 0777u) << 16);
    }
    zip_close(archive);
    zip_source_open(bytes);
    // One read of at most 65,536 bytes follows, so the archive must fit into that.
    std::string packed(1 << 16, '\0');
    packed.resize(std::size_t(zip_source_read(bytes, packed.data(), packed.size())));
    zip_source_close(bytes);
    zip_source_free(bytes);
    return packed;
}
