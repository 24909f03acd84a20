#include "core/StartOptions.h"
#include "engine/sound/Sounds.h"
#include "support/TestEngine.h"

TEST(SoundContent, EverySoundOfTheGameCanBePlayed) {
    char program[] = "arena", *arguments[] = {program};
    std::vector<std::string> rest;
    TestEngine test(ReadStartOptions(1, arguments, rest).engine);
    Engine::Sounds().Post("Click");  // reads and checks them all
    EXPECT_TRUE(Engine::Sounds().IsPlaying("Click"));
}
