/*
 * Checks what the game asks of systemd for its reminders, and how a shown reminder answers a click
 * or a stop signal. The fixture puts scripts named systemd-run and systemctl first in the PATH; a
 * call leaves a file with its arguments, which TakeAsked() reads and removes. Environment and
 * start options belong to the whole process, so the destructor puts them back for the next test.
 */
#include "app/Reminders.h"

#include <sys/wait.h>

#include "engine/base/LogLines.h"
#include "support/PlayersDevice.h"
#include "support/TestDesktop.h"
#include "support/TestEngine.h"

using testing::ElementsAre, testing::HasSubstr;

namespace {

/// Replaces two programs of systemd by scripts that record their arguments.
class RemindersTest : public testing::Test {
protected:
    RemindersTest() {
        for (auto* program : {"systemd-run", "systemctl"}) {
            // The arguments go to a ".part" file that is then renamed, so whoever looks for
            // ".asked" finds complete files. The process id in the name keeps several calls apart.
            session.Write(program,
                          "#!/bin/sh\nprintf '%s\\n' \"$@\" > \"${0%/*}/$$.part\"\n"
                          "/bin/mv \"${0%/*}/$$.part\" \"$0.$$.asked\"\n");
            std::filesystem::permissions(session.path / program, std::filesystem::perms::owner_all);
        }
        for (auto* name : {"DISPLAY", "WAYLAND_DISPLAY", "XAUTHORITY", "XDG_DATA_HOME", "XDG_CURRENT_DESKTOP", "LANG",
                           "LANGUAGE", "LC_ALL", "SDL_VIDEODRIVER", "DBUS_SESSION_BUS_ADDRESS"})
            Set(name, nullptr);
        Set("PATH", (session.path.string() + ":" + std::getenv("PATH")).c_str());
    }
    ~RemindersTest() override {
        for (auto& [name, value] : before) value ? setenv(name, value->c_str(), 1) : unsetenv(name);
        StartOptions::SetCurrent({});
    }
    void Set(const char* name, const char* value) {
        const char* old = std::getenv(name);
        // An empty optional stands for a variable that was unset, so the destructor unsets it
        // again.
        before.emplace(name, old ? std::optional<std::string>(old) : std::nullopt);
        value ? setenv(name, value, 1) : unsetenv(name);
    }
    /// The arguments of each call of these programs since the last TakeAsked().
    std::vector<std::vector<std::string>> TakeAsked() {
        std::vector<std::vector<std::string>> all;
        for (auto& file : std::filesystem::directory_iterator(session.path)) {
            if (file.path().extension() != ".asked") continue;
            auto& words = all.emplace_back();
            std::ifstream lines(file.path());
            for (std::string line; std::getline(lines, line);) words.push_back(line);
            std::filesystem::remove(file.path());
        }
        // A folder is listed in no fixed order. Sorting puts the unit that ends in "-0" before
        // "-1", so asked[0] is the first reminder.
        std::ranges::sort(all);
        return all;
    }

    Folder session;
    std::map<const char*, std::optional<std::string>> before;
    std::string self = std::filesystem::read_symlink("/proc/self/exe");
};

}  // namespace

TEST_F(RemindersTest, EachIsATimerThatStartsTheGameAgainAsItWas) {
    // "--link stickman" is absent from the command expected below, while "--data" and "--debug"
    // are handed on. systemd expands "$" in commands, so a literal one is doubled: "my $HOME"
    // becomes "my $$HOME".
    const char* given[] = {"arena", "--data", "my $HOME", "--link", "stickman", "--debug"};
    std::vector<std::string> rest;
    StartOptions::SetCurrent(ReadStartOptions(6, const_cast<char**>(given), rest));
    TestEngine engine;
    // The time is in milliseconds since 1970: 1'800'000'000'000 is 2027-01-15 08:00:00 UTC.
    Reminders::Leave({{"Gift", "$5 \"for\" you; rm *", "icon", 1'800'000'000'000, "{}"}, {"Two", "", "", 0, ""}});
    auto asked = TakeAsked();
    ASSERT_EQ(asked.size(), 2u);
    std::string unit = asked[0].at(4);
    EXPECT_THAT(unit, testing::MatchesRegex("--unit=.*-reminder-[0-9a-f]+-0"));
    // Cuts off the 7 characters of "--unit=" and the 2 of "-0": of the 22 in
    // "--unit=x-reminder-1f-0", the 13 from index 7 on remain, "x-reminder-1f".
    std::string name = unit.substr(7, unit.size() - 9);
    EXPECT_THAT(
        asked[0],
        ElementsAre(
            "--user", "--quiet", "--collect", "--same-dir", unit, "--description=" + name,
            "--on-calendar=2027-01-15 08:00:00 UTC", "--", self, "--data", "my $$HOME", "--debug", "--reminder",
            R"({"title":"Gift","text":"$$5 \"for\" you; rm *","icon":"icon","time":1800000000000,"payload":"{}"})"));
    Reminders::Clear();
    EXPECT_THAT(TakeAsked(), ElementsAre(ElementsAre("--user", "stop", name + "-*.timer", name + "-*.service")));
}

TEST_F(RemindersTest, WithoutASessionOnlyTheLogSaysSo) {
    TestEngine engine;
    std::vector<std::string> lines;
    Disposables heard;
    heard += LogLines().Subscribe([&](LogLevel, std::string_view text, auto) { lines.emplace_back(text); });
    session.Write("systemd-run", "#!/bin/sh\nexit 1\n");
    // In the first pass the script runs and fails; in the second the program isn't found at all.
    for (auto& programs : {session.path, session.path / "nowhere"}) {
        setenv("PATH", programs.c_str(), 1);
        lines.clear();
        Reminders::Leave({{"Gift", "text", "icon", 0, ""}});
        EXPECT_THAT(lines, testing::Contains(HasSubstr("takes no timers")));
    }
}

TEST_F(RemindersTest, AClickStartsTheGameWithItsPayloadAndOneThatIsClearedLeavesTheScreen) {
    TestDesktop desktop;
    Set("DBUS_SESSION_BUS_ADDRESS", desktop.address.c_str());
    StartOptions options = PlayersDevice().Options();
    options.reminder = R"({"title": "Gift", "text": "For you", "icon": "icon", "payload": "{\"Id\":1}"})";
    for (bool isClicked : {true, false}) {
        // Show() gets a process of its own, because the test plays the user meanwhile. _Exit runs
        // no destructors, so the child leaves the fixture's folder and desktop to the parent.
        pid_t shown = fork();
        if (shown == 0) {
            Reminders::Show(options);
            std::_Exit(0);
        }
        EXPECT_THAT(desktop.Await("Notify", [] {}), HasSubstr("Gift For you"));
        if (isClicked)
            desktop.Click();
        else
            kill(shown, SIGTERM);
        if (!isClicked) EXPECT_EQ(desktop.Await("CloseNotification", [] {}), "u");
        int status = -1;
        waitpid(shown, &status, 0);
        // A status of 0 is a normal exit. Had SIGTERM itself ended the child, it would be 15.
        EXPECT_EQ(status, 0);
        auto asked = TakeAsked();
        ASSERT_EQ(asked.size(), isClicked ? 1u : 0u);
        if (isClicked)
            EXPECT_THAT(std::vector(asked[0].end() - 3, asked[0].end()),
                        ElementsAre(self, "--notification", R"({"Id":1})"));
    }
}
