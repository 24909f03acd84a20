#include "engine/system/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "engine/system/Preferences.h"
#include "support/TestEngine.h"

using testing::HasSubstr;

namespace {
thread_local std::vector<std::string> diskCalls;  // calls of fsync() and rename() by the thread of the test
}

// These functions replace those of the system. They record the call, and then call the original function.
extern "C" int fsync(int file) {
    char path[4096];
    auto length = readlink(("/proc/self/fd/" + std::to_string(file)).c_str(), path, sizeof path);
    diskCalls.push_back(
        "sync " +
        std::filesystem::path(std::string(path, std::size_t(std::max<ssize_t>(length, 0)))).filename().string());
    return int(syscall(SYS_fsync, file));
}
extern "C" int rename(const char* from, const char* to) noexcept {
    diskCalls.push_back("rename " + std::filesystem::path(from).filename().string());
    return int(syscall(SYS_renameat2, AT_FDCWD, from, AT_FDCWD, to, 0));
}

TEST(Files, AStateIsOnTheDiskBeforeItTakesThePlaceOfTheLastOne) {
    Folder folder;
    Files files(folder.path / "player");
    diskCalls.clear();
    files.Write("state", "new");
    EXPECT_THAT(diskCalls, testing::ElementsAre("sync state~", "rename state~", "sync player"));
}

TEST(Files, ALinkIsKeptAndItsTargetIsWritten) {
    Folder folder, synced;
    synced.Write("state", "old");
    std::filesystem::create_symlink(synced.path / "state", folder.path / "state");
    Files(folder.path).Write("state", "new");
    EXPECT_TRUE(std::filesystem::is_symlink(folder.path / "state"));
    EXPECT_EQ(Files(synced.path).Read("state"), "new");
}

TEST(Files, NoNameLeavesTheFolder) {
    Folder folder;
    Files files(folder.path / "player");
    for (auto name : {"../x", "a/../../x", "/tmp/x", "", ".", "a/.."})
        EXPECT_THAT(FailureOf([&] { files.Write(name, "x"); }), HasSubstr("isn't a name inside of")) << name;
    files.Write("a/b/../c", "x");
    EXPECT_EQ(files.Read("a/c"), "x");
    files.Delete("a");
    EXPECT_FALSE(files.Exists("a/c"));
    EXPECT_THAT(FailureOf([&] { files.Read("a/c"); }), HasSubstr("a/c can't be read"));
}

TEST(Files, AFinishedFolderTakesThePlaceOfTheOldOne) {
    Folder folder;
    Files files(folder.path);
    files.Write("new/1", "one");
    files.Replace("Data", "new");
    files.Write("new/2", "two");
    files.Replace("Data", "new");
    EXPECT_EQ(files.Read("Data/2"), "two");
    EXPECT_FALSE(files.Exists("Data/1"));
    EXPECT_FALSE(files.Exists("new"));
}

TEST(Files, OnlyWhatIsMissingCountsAsMissing) {
    namespace fs = std::filesystem;
    Folder folder;
    Files files(folder.path);
    EXPECT_FALSE(files.Exists("nothing"));
    EXPECT_FALSE(files.Exists("nowhere/nothing"));
    fs::create_symlink("loop",
                       // This link refers to itself, so it isn't known whether the file exists, as on a broken disk.
                       folder.path / "loop");
    fs::create_symlink("unmounted/save", folder.path / "link");
    for (auto* name : {"loop", "loop/save", "link"})
        EXPECT_THAT(FailureOf([&] { files.Exists(name); }), HasSubstr(folder.path / name)) << name;
    ASSERT_EQ(mkfifo((folder.path / "pipe").c_str(), 0600), 0);
    fs::create_directory(folder.path / "folder");
    for (auto* name : {"pipe", "folder"})
        EXPECT_THAT(FailureOf([&] { files.Read(name); }), HasSubstr("isn't a file")) << name;
}

/// Writes one state after the other until the process is killed. After each, sends its number through the pipe.
static void WriteForever(const std::filesystem::path& folder, int pipe) {
    Files files(folder);
    for (int state = 1;; ++state) {
        std::string text;
        while (text.size() < 30'000) text += std::to_string(state) + ' ';
        files.Write("state", text);
        if (write(pipe, &state, sizeof state) < 0) _exit(1);
    }
}

TEST(Files, AKilledGameLeavesTheLastStateWhole) {
    Folder folder;
    for (int round = 0; round < 8; ++round) {
        int ends[2], saved = 0;
        ASSERT_EQ(pipe(ends), 0);
        pid_t child = fork();
        if (child == 0) WriteForever(folder.path, ends[1]);
        close(ends[1]);
        for (int i = 0; i <= round % 4; ++i) ASSERT_EQ(read(ends[0], &saved, sizeof saved), ssize_t(sizeof saved));
        for (volatile int i = 0; i < round * 50'000; i = i + 1)
            continue;  // waits, so that the process is killed at a different point in each round
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        while (read(ends[0], &saved, sizeof saved) > 0) continue;
        close(ends[0]);

        std::string text = Files(folder.path).Read("state"), first = text.substr(0, text.find(' ') + 1), whole;
        while (whole.size() < 30'000) whole += first;
        ASSERT_EQ(text, whole);
        ASSERT_GE(std::stoi(first), saved);
    }
}

TEST(Preferences, RememberAnyKey) {
    TestEngine test;
    auto& preferences = Engine::Preferences();
    std::string odd = "../a b/\n%ü";
    preferences.Set(odd, "text\n");
    preferences.Set("debug.fps", 1);
    preferences.Set("volume", 0.1f);
    EXPECT_EQ(preferences.Text(odd), "text\n");
    EXPECT_EQ(preferences.Int("debug.fps"), 1);
    EXPECT_EQ(preferences.Float("volume"), 0.1f);
    EXPECT_EQ(preferences.Int(odd, 7), 7) << "it holds no number";
    EXPECT_EQ(preferences.Text("nothing", "otherwise"), "otherwise");
    preferences.Delete(odd);
    EXPECT_FALSE(preferences.Has(odd));
    EXPECT_TRUE(preferences.Has("debug.fps"));
}
