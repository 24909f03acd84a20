/*
 * Checks which loot boxes are offered for keys and for gems as the player's progress grows. The
 * fixture creates the services from four boxes, one of which has no view. The tests then move
 * miscData.maxSection and report opened boxes through AfterOpenKeysBox.
 */
#include "state/currencies/UnconventionalResourcesSettings.h"

#include "core/Runtime.h"
#include "engine/world/Types.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "settings/schema/GameSettings.h"
#include "state/records/PlayerState.h"
#include "support/TestEngine.h"

using testing::ElementsAre;
using testing::Field;

namespace {

LootBoxSettings Box(const char* name, int maxLevel, float keys, float gems = 0) {
    LootBoxSettings box;
    box.name = name;
    box.root = "Tin";
    box.maxLevel = maxLevel;
    box.priceKeys = keys;
    box.priceGems = gems;
    return box;
}

struct LootBoxesTest : testing::Test {
    Folder content;
    std::unique_ptr<TestEngine> test;
    std::shared_ptr<GameSettings> settings = std::make_shared<GameSettings>();
    std::shared_ptr<PlayerState> state = std::make_shared<PlayerState>();
    // Points to an object of Runtime's services; the fixture doesn't own it.
    UnconventionalResourcesSettings* boxes;

    LootBoxesTest() {
        // The view must be on disk before the engine starts, so the engine is created in the body.
        content.Write("Tin.LootBoxView.yaml", "{}");
        test = std::make_unique<TestEngine>(EngineOptions{.content = {content.path}});
        Engine::Types().Add<LootBoxView>();
        // B stands before A although its maxLevel is higher, so the choice can't rest on the order
        // of the list.
        settings->data.lootBoxes = {Box("B", 30, 5, 10), Box("A", 10, 1), Box("gems", 20, 0, 5)};
        settings->data.lootBoxes.push_back(Box("unseen", 1, 1));
        settings->data.lootBoxes.back().root = "Gold";
        settings->data.fixedLootBoxes = {{.index = 2, .root = "Tin"}, {.index = 0, .root = "Gold"}};
        auto constants = std::make_shared<ConstantGameSettings>();
        constants->gameObjects = std::make_shared<GameObjects>();
        constants->gameObjects->lootBoxesView = {LoadAsset<LootBoxView>("Tin")};
        Runtime::CreateServices(constants, settings, state);
        boxes = &Runtime::UnconventionalResources();
        // Gold has no view. It occurs in both lists but is reported once.
        EXPECT_THAT(test->TakeErrors(), ElementsAre("LootBox View Gold not found - Try Skip"));
    }
};

}  // namespace

TEST_F(LootBoxesTest, KeysOpenOneBoxAtATime) {
    state->miscData.maxSection = 5;
    EXPECT_EQ(boxes->ByKeys().name, "A");
    state->miscData.maxSection = 12;
    EXPECT_EQ(boxes->ByKeys().name, "A") << "it stays until it was opened";
    // B isn't the current box, so opening it changes nothing.
    boxes->AfterOpenKeysBox(boxes->ByName("B"));
    EXPECT_EQ(boxes->ByKeys().name, "A");
    boxes->AfterOpenKeysBox(boxes->ByName("A"));
    // Section 12 is past A's limit of 10. The limit of the gems box, 20, is nearer than B's 30,
    // but its price in keys is 0.
    EXPECT_EQ(boxes->ByKeys().name, "B");
    boxes->AfterOpenKeysBox(boxes->ByName("B"));
    state->miscData.maxSection = 99;
    EXPECT_EQ(boxes->ByKeys().name, "B") << "there is always one";
}

TEST_F(LootBoxesTest, BoxesForGemsDependOnTheProgressAndBoxesAreFoundByName) {
    EXPECT_THAT(boxes->ByGems(), ElementsAre(Field(&LootBox::name, "gems"), Field(&LootBox::name, "B")));
    state->miscData.maxSection = 20;
    // The limit is exclusive: at section 20, the box with maxLevel 20 is gone.
    EXPECT_THAT(boxes->ByGems(), ElementsAre(Field(&LootBox::name, "B")));
    EXPECT_NE(boxes->GetFixedLootboxByRootAndCount("Tin", 2), nullptr);
    EXPECT_EQ(boxes->GetFixedLootboxByRootAndCount("Tin", 0), nullptr);
    EXPECT_FALSE(boxes->ContainsLootBox("unseen"));
    EXPECT_EQ(FailureOf([&] { boxes->ByName("unseen"); }), "there is no loot box \"unseen\"");
}
