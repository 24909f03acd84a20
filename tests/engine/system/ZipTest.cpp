#include "engine/system/Zip.h"

#include "engine/system/Files.h"
#include "support/Pack.h"
#include "support/TestEngine.h"

using testing::HasSubstr;

TEST(Zip, ReplacesAFolderOnlyIfTheArchiveIsSound) {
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
    for (auto& [archive, message] : bad) {
        EXPECT_THAT(FailureOf([&] { Unzip(archive, files, "Data", 100); }), HasSubstr(message));
        EXPECT_FALSE(files.Exists("Data~")) << message;
    }
    EXPECT_FALSE(files.Exists("escaped"));
    EXPECT_EQ(files.Read("Data/level"), "one");
    EXPECT_EQ(files.Read("Data/forest/level"), "two");
}
