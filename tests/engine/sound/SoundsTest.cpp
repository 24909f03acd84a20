#include "engine/sound/Sounds.h"

#include <SDL.h>

#include "engine/sound/Mixer.h"
#include "engine/sound/Synthesizer.h"
#include "engine/world/Object.h"
#include "support/TestEngine.h"

using testing::ElementsAre;

namespace {

struct SoundsTest : testing::Test {
    SoundsTest() {
        folder.Write("Test.SoundBank.yaml", R"(
sounds:
  Shot: {atMost: 2, apart: 0.05, layers: [{length: 1}]}
  Cheer: {apart: 6, layers: [{length: 1}]}
  Impact: {reach: 5, layers: [{length: 1}]}
  Forest: {loop: true, layers: [{length: 1}]}
  Lava: {loop: true, layers: [{length: 1}]}
  Ambience: {choose: world, among: {forest: Forest, lava: Lava}}
  Silence: {stops: [Ambience]}
)");
        test = std::make_unique<TestEngine>(EngineOptions{.content = {folder.path}});
    }
    Folder folder;
    std::unique_ptr<TestEngine> test;
};

}  // namespace

TEST_F(SoundsTest, CountsWhatIsPostedAndEndsItInTime) {
    auto& sounds = Engine::Sounds();
    auto& hero = Object::Make("hero");
    sounds.Post("Shot", &hero);
    sounds.Post("Shot", &hero);  // can't be heard, because the first one started at the same time
    EXPECT_EQ(sounds.TimesPosted("Shot"), 2);
    EXPECT_TRUE(sounds.IsPlaying("Shot", &hero));
    EXPECT_FALSE(sounds.IsPlaying("Shot"));
    test->Seconds(1.1);
    EXPECT_FALSE(sounds.IsPlaying("Shot", &hero));
    sounds.Post("Shto");
    EXPECT_THAT(test->TakeErrors(), ElementsAre("there is no sound \"Shto\""));
}

TEST_F(SoundsTest, ASoundThatHasEndedStillKeepsTheNextOneApart) {
    auto& sounds = Engine::Sounds();
    int heard = 0;
    for (int second = 0; second < 13; ++second, test->Seconds(1)) {
        const bool before = sounds.IsPlaying("Cheer");
        sounds.Post("Cheer");
        heard += !before && sounds.IsPlaying("Cheer");
    }
    EXPECT_EQ(heard, 3);
}

TEST_F(SoundsTest, LoopsFollowTheirSwitchAndEndWithTheirObject) {
    auto& sounds = Engine::Sounds();
    auto& place = Object::Make("place");
    sounds.SetSwitch("world", "forest");
    sounds.Post("Ambience");
    sounds.Post("Ambience", &place);
    sounds.SetSwitch("world", "lava", &place);
    test->Seconds(3);
    EXPECT_TRUE(sounds.IsPlaying("Ambience"));
    EXPECT_TRUE(sounds.IsPlaying("Ambience", &place));
    sounds.Post("Silence");
    EXPECT_FALSE(sounds.IsPlaying("Ambience"));
    place.Destroy();
    test->Frames();
    EXPECT_FALSE(sounds.IsPlaying("Ambience", &place));
}

TEST(Sounds, BadOnesAreNamedAndLeftOut) {
    Folder folder;
    folder.Write("Bad.SoundBank.yaml", R"(
sounds:
  A: {tracks: [{play: C, notes: C4 H4}]}
  B: {tracks: [{play: Nothing, notes: C4}]}
  C: {layers: [{pitch: [0]}]}
  D: {stops: [E]}
)");
    TestEngine test({.content = {folder.path}});
    Engine::Sounds().Post("A");
    EXPECT_THAT(test.TakeErrors(),
                ElementsAre("Bad.SoundBank.yaml: \"A\": \"H4\" is no note",
                            "Bad.SoundBank.yaml: \"B\": there is no sound \"Nothing\" to play notes with",
                            "Bad.SoundBank.yaml: \"C\": pitches and filters must be above 0 Hz",
                            "Bad.SoundBank.yaml: \"D\": there is no sound \"E\""));
}

TEST_F(SoundsTest, AnImpossibleDeviceLeavesTheGameSilent) {
    setenv("SDL_AUDIODRIVER", "gramophone", 1);
    Engine::Sounds().Open();
    Engine::Sounds().Post("Shot");
    unsetenv("SDL_AUDIODRIVER");
}

TEST(Sounds, ChoicesNestAndWaitAndAParameterSetsTheVolume) {
    Folder folder;
    folder.Write("Test.SoundBank.yaml", R"(
sounds:
  Calm: {loop: true, volume: 0.5, layers: [{length: 1}], volumeBy: {health: [[10, 1], [30, 0]]}}
  Wild: {like: Calm, volume: 0.5, pitch: 3}
  Forest: {loop: true, choose: phase, among: {walk: Calm, boss: Wild}}
  Music: {choose: world, among: {forest: Forest}}
  Battle: {starts: [Music]}
)");
    TestEngine test({.content = {folder.path}});
    auto& sounds = Engine::Sounds();
    sounds.SetSwitch("world", "forest");
    sounds.Post("Battle");
    EXPECT_THAT(sounds.Heard(), testing::IsEmpty());
    sounds.SetSwitch("phase", "walk");
    EXPECT_THAT(sounds.Heard(), ElementsAre(testing::Pair("Calm", 0.5f)));
    sounds.SetSwitch("phase", "boss");
    sounds.SetParameter("health", 20);
    EXPECT_THAT(sounds.Heard(), ElementsAre(testing::Pair("Wild", 0.125f)));
    sounds.Stop("Battle");
    EXPECT_THAT(sounds.Heard(), testing::IsEmpty());
}

TEST_F(SoundsTest, ALoopEndsWhenItsObjectGoesBackIntoItsPool) {
    auto& shot = Object::Make("shot");
    Engine::Sounds().Post("Forest", &shot);
    shot.SetActive(false);
    test->Frames();
    EXPECT_FALSE(Engine::Sounds().IsPlaying("Forest", &shot));
}

TEST_F(SoundsTest, AnotherListenerHearsEachLoopOnce) {
    Engine::Sounds().Post("Forest");
    auto loudest = [&] {
        auto& mixer = Engine::Sounds().OpenWithoutDevice();
        mixer.AwaitRecordings();
        std::vector<float> heard(2 * Synthesizer::rate);
        mixer.Mix(heard.data(), Synthesizer::rate);
        return *std::ranges::max_element(heard);
    };
    float once = loudest();
    EXPECT_GT(once, 0);
    EXPECT_NEAR(loudest(), once, 0.01);
}

TEST_F(SoundsTest, AnImpactRingsWhereItWasWhenTheShotGoesBackIntoItsPool) {
    auto& shot = Object::Make("shot");
    shot.SetPosition({0, 0, 90});
    Engine::Sounds().listener = &Object::Make("hero");
    Engine::Sounds().listener->SetPosition({0, 0, 90});
    Engine::Sounds().Post("Impact", &shot);
    for (bool isTakenOutAgain : {false, true}) {
        shot.SetActive(isTakenOutAgain);
        shot.SetPosition({0, 0, 0});
        test->Frames();
        EXPECT_THAT(Engine::Sounds().Heard(), ElementsAre(testing::Pair("Impact", 1)));
    }
}

TEST_F(SoundsTest, AServerThatEndedWhileThePlayerWasAwayIsReplacedWhenHeIsBack) {
    auto& sounds = Engine::Sounds();
    const SDL_AudioDeviceID first = 2;  // SDL gives this id to the first sound device
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", "/dev/full", 1);  // SDL closes a device to which it can't write
    sounds.Open();
    sounds.Suspend(true);
    while (SDL_GetAudioDeviceStatus(first) != SDL_AUDIO_STOPPED) SDL_Delay(1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    sounds.Suspend(false);
    EXPECT_STREQ(SDL_GetCurrentAudioDriver(), "dummy");
    EXPECT_EQ(SDL_GetAudioDeviceStatus(first), SDL_AUDIO_PLAYING);
    sounds.Close();
    unsetenv("SDL_AUDIODRIVER");
    unsetenv("SDL_DISKAUDIOFILE");
}
