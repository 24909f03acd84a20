#include "engine/system/Zip.h"

#include <sys/stat.h>
#include <zip.h>

#include "engine/system/Files.h"
#include "support/TestEngine.h"

using testing::HasSubstr;

namespace {

struct Entry {
    std::string name, text;
    bool isLink = false;
};

std::string Pack(const std::vector<Entry>& entries) {
    auto* bytes = zip_source_buffer_create(nullptr, 0, 0, nullptr);
    zip_source_keep(bytes);
    auto* archive = zip_open_from_source(bytes, ZIP_TRUNCATE, nullptr);
    for (auto& [name, text, isLink] : entries) {
        auto* content = zip_source_buffer(archive, text.data(), text.size(), 0);
        auto index = zip_uint64_t(zip_file_add(archive, name.c_str(), content, 0));
        if (isLink) zip_file_set_external_attributes(archive, index, 0, ZIP_OPSYS_UNIX, (S_IFLNK | 0777u) << 16);
    }
    zip_close(archive);
    zip_source_open(bytes);
    std::string packed(1 << 16, '\0');
    packed.resize(std::size_t(zip_source_read(bytes, packed.data(), packed.size())));
    zip_source_close(bytes);
    zip_source_free(bytes);
    return packed;
}

}  // namespace

TEST(Zip, TakesThePlaceOfAFolderOnlyWhenAllIsWell) {
    Folder folder;
    Files files(folder.path);
    Unzip(Pack({{"old", "x"}}), files, "Data");
    Unzip(Pack({{"level", "one"}, {"forest/level", "two"}, {"link", "/etc", true}}), files, "Data");
    EXPECT_FALSE(files.Exists("Data/old"));
    EXPECT_FALSE(files.Exists("Data/link"));

    std::string damaged = Pack({{"level", std::string(500, 'a') + "b"}});
    damaged[38] ^= 1;
    const std::pair<std::string, std::string> bad[] = {
        {Pack({{"level", "new"}, {"../escaped", "x"}}), "isn't a name inside of"},
        {Pack({{"level", "new"}, {"/tmp/escaped", "x"}}), "isn't a name inside of"},
        {Pack({{"level", std::string(101, 'x')}}), "too large"},
        {damaged, "level: "},
        {"nonsense", "can't be read"},
        {"", "empty"},
    };
    for (auto& [archive, message] : bad)
        EXPECT_THAT(FailureOf([&] { Unzip(archive, files, "Data", 100); }), HasSubstr(message));
    EXPECT_FALSE(files.Exists("escaped"));
    EXPECT_EQ(files.Read("Data/level"), "one");
    EXPECT_EQ(files.Read("Data/forest/level"), "two");
}
