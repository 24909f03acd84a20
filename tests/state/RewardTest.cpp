/*
 * Builds CommonRewardModel from balance elements and checks that amounts add up while Type shows a
 * single kind.
 */
#include "state/StateGame.h"
#include "state/currencies/CommonRewardModel.h"

using testing::ElementsAre;
using testing::Pair;

class RewardTest : public StateGame {};

TEST_F(RewardTest, AddsUpAndIsShownAsItsLastKind) {
    using Element = RewardElementBalanceData;
    EXPECT_EQ(CommonRewardModel(Element{.softCount = 100, .hardCount = 5}).Type, RewardType::Gems);
    // Energy has no kind of its own here: a reward of 50 energy is shown as Coins.
    EXPECT_EQ(CommonRewardModel(Element{.energyCount = 50}).Type, RewardType::Coins);
    EXPECT_EQ(CommonRewardModel(Element{.energyCount = 50}).EnergyAmount, 50);

    CommonRewardModel boxes({{.lootbox = LootBoxesPointerBalanceData{.id = "KeysBox", .count = -1}},
                             {.lootbox = LootBoxesPointerBalanceData{.id = "Unknown", .count = 3}}});
    // The count of -1 yields one box, and the 3 boxes with an unknown name are left out.
    EXPECT_EQ(boxes.LootboxCount, 1);
    EXPECT_EQ(boxes.LootboxModel.name, "KeysBox");
    EXPECT_TRUE(boxes.hasChest());

    CommonRewardModel bundle({{.piecesCount = 3, .piecesTarget = "mage", .ability = "ice"},
                              {.piecesCount = 2, .scrolls = ScrollPointerBalanceData{}, .gears = {{{"Ring"}, {"Hat"}}}},
                              {.ability = "fire"}});
    EXPECT_EQ(bundle.piecesAmount, 5);
    // The 2 pieces without a target are in the sum of 5 but not in this list.
    EXPECT_THAT(bundle.Pieces(), ElementsAre(Pair("mage", 3)));
    EXPECT_THAT(bundle.Abilities(), ElementsAre("ice", "fire"));
    EXPECT_EQ(bundle.gearsAmount, 2);
    EXPECT_TRUE(bundle.Receipts().empty());
    EXPECT_EQ(bundle.Type, RewardType::Preboosters);
}
