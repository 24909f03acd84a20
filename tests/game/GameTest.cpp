#include "app/Game.h"
#include "engine/script/Script.h"
#include "support/TestEngine.h"

using testing::HasSubstr;

namespace {

/// Plays scripts with the whole game. All starts of the game use the same folder with the player's data.
class GameTest : public testing::Test {
protected:
    /// The player has completed the first battle, so the game starts in the menu.
    GameTest() { folder.Write("preferences/PlayerState", R"({"onboardingData": {"isOnboardingPassed": true}})"); }
    /// Starts the game, plays the script, and closes the game, unless the script kills it.
    void Play(std::string_view script) {
        std::vector<std::string> rest;
        auto options = ReadStartOptions(0, nullptr, rest);
        options.engine.data = folder.path;
        options.engine.content.push_back("tests/content");
        options.engine.seed = 7;
        options.flags = "tests/content/NoGuide.json";
        Game game(options);
        if (Script(script, "script").Run(game.engine) == Script::End::Finished) game.Close();
    }
    Folder folder;
};

}  // namespace

TEST_F(GameTest, StartsIntoTheMenuAndSaysWhatItSawInstead) {
    Play("expect scene Main within 5\nexpect object Coins");
    EXPECT_THAT(FailureOf([&] { Play("expect scene Main within 5\nexpect text Coins \"7\""); }),
                HasSubstr("script:2: expect text Coins 7: it reads"));
    EXPECT_THAT(FailureOf([&] { Play("jump"); }), HasSubstr("script:1: a script has no command \"jump\""));
}
