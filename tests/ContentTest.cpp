#include "app/Game.h"
#include "core/StartOptions.h"
#include "engine/animation/Motions.h"
#include "engine/behaviour/Behaviour.h"
#include "engine/draw/Icon.h"
#include "engine/draw/Model.h"
#include "support/TestEngine.h"

/// The game's own files, each read once: whatever is wrong in one is logged with its line, and fails the test.
TEST(ContentTest, EveryBodyMotionAndBehaviourCanBeRead) {
    std::vector<std::string> rest;
    TestEngine test(ReadStartOptions(0, nullptr, rest).engine);
    RegisterGame(Engine::Types());
    for (auto& name : Engine::Assets().NamesOf("Icon")) EXPECT_TRUE(LoadAsset<Icon>(name)->In({8, 8})) << name;
    for (auto& name : Engine::Assets().NamesOf("Clip")) LoadAsset<Clip>(name);
    for (auto& name : Engine::Assets().NamesOf("Motions")) LoadAsset<Motions>(name);
    for (auto& name : Engine::Assets().NamesOf("Behaviour")) LoadAsset<Behaviour>(name);
    for (auto& name : Engine::Assets().NamesOf("Model")) LoadAsset<Model>(name);
}
