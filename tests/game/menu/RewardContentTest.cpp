/*
 * Checks that the rewards and pictures named in the game's settings can really be used. AllBundles
 * gathers the rewards from the balance and the game settings into one list, each labelled with its
 * origin, so that a failure points to the entry to correct. The test builds a CommonRewardModel
 * from each bundle and lets GiveRewardHelper check it, then goes through the loot boxes and at
 * last the pictures. The data is read from the running game, so the main scene must have opened
 * first.
 */
#include <fmt/format.h>

#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/text/Terms.h"
#include "game/PlayedGame.h"
#include "meta/rewards/GiveRewardHelper.h"
#include "meta/rewards/boxes/LootBoxOpener.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/CommonRewardModel.h"

namespace {

using Bundle = std::vector<RewardElementBalanceData>;

/// All rewards that the balance grants together, with their file and entry.
std::vector<std::pair<std::string, Bundle>> AllBundles() {
    std::vector<std::pair<std::string, Bundle>> all;
    // Adds one bundle for each entry of a list. bundleOf turns an entry into its rewards, and the
    // index completes the label, as in "BalanceData.json: rewardsSequence[3]".
    auto each = [&](const std::string& where, auto& list, auto bundleOf) {
        for (std::size_t i = 0; i < list.size(); ++i)
            all.emplace_back(fmt::format("{}[{}]", where, i), bundleOf(list[i]));
    };
    auto alone = [](auto& element) { return Bundle{element}; };
    auto& economy = GameServices::Instance().balanceData->economyBalanceData;
    for (int i = 0; auto& days : economy.dailyReward.progressions)
        each(fmt::format("BalanceData.json: dailyReward.progressions[{}]", i++), days.elements, alone);
    for (auto& chain : economy.achievementsBalanceData.achievementsSequences)
        each("BalanceData.json: achievements " + chain.id, chain.achievements,
             [](auto& it) { return Bundle{it.reward}; });
    auto& stages = economy.stageRewardsBalanceData;
    each("BalanceData.json: rewardsSequence", stages.rewardsSequence, [](auto& it) { return it.rewards; });
    each("BalanceData.json: hardModeRewardsSequence", stages.hardModeRewardsSequence,
         [](auto& it) { return it.rewards; });
    auto& spin = economy.luckySpinBalanceData;
    // Each reward in a pool becomes a bundle of its own. The label tells the wheel's maxLevel and
    // the index within the pool, but not which place the pool belongs to.
    for (auto* wheels : {&spin.luckySpinSequences, &spin.hardModeLuckySpinSequences})
        for (auto& wheel : *wheels)
            for (auto* places : {&wheel.elements, &wheel.advElements})
                for (auto& place : *places)
                    each(fmt::format("BalanceData.json: lucky spin up to {}, a pool", wheel.maxLevel),
                         place.rewardsPool, alone);
    each("GameSettings.yaml: heroRunRewardsSettings", Runtime::GameSettings().data.heroRunRewardsSettings.Rewards,
         [](auto& it) { return Bundle{it.Reward}; });
    return all;
}

}  // namespace

TEST_F(PlayedGame, EveryBundleAndEveryChestOfTheBalanceCanBeGranted) {
    Play("expect scene Main within 5");
    auto& boxes = Runtime::UnconventionalResources();
    auto& data = Runtime::GameSettings().data;
    for (auto& [where, elements] : AllBundles()) {
        SCOPED_TRACE(where);
        // The model is built inside FailureOf, so that an exception from its constructor is
        // reported like one from Check. It is optional because it must outlive the lambda. The
        // assertion ends the test on a failure, as the lines below could then read an empty
        // optional.
        std::optional<CommonRewardModel> bundle;
        ASSERT_EQ(FailureOf([&, &elements = elements] { GiveRewardHelper::Check(bundle.emplace(elements)); }),
                  "nothing failed");
        for (auto& id : bundle->Abilities()) EXPECT_TRUE(PreboostersTypeParser::Convert(id)) << "no ability " << id;
        // The remaining checks concern the box, so a bundle without one is done here.
        if (!bundle->hasChest()) continue;
        auto& box = bundle->LootboxModel.settings;
        EXPECT_EQ(bundle->LootboxCount, 1) << "only one box is granted: a bigger one takes an overrideContentLink";
        EXPECT_EQ(box.priceKeys, 0) << box.name << " would count as a key chest";
        EXPECT_FALSE(boxes.GetFixedLootboxByRootAndCount(box.root, 0))
            << box.name << " would use up the scripted chests";
    }
    for (auto& row : data.lootBoxes) {
        SCOPED_TRACE("GameSettings.yaml: lootBoxes " + row.name);
        EXPECT_EQ(FailureOf([&] { EXPECT_FALSE(LootBoxOpener::Calculate({row}, {}).empty()); }), "nothing failed");
        // The term is made from the box's name: a row named "abc" needs "abcShopOpenedTitle". A
        // result that is empty or equal to the term counts as a missing text.
        auto title = row.name + "ShopOpenedTitle";
        EXPECT_THAT(Engine::Terms().Find(title), testing::Not(testing::AnyOf("", title)));
        auto& view = *boxes.ByName(row.name).view;
        EXPECT_TRUE(view.prefOpenAnimated && view.rewardTimelineAsset && view.iconMainScreen && view.iconDungeonSmall &&
                    view.iconShop && view.iconShopOpened && view.iconShop128)
            << row.root << ".LootBoxView.yaml lacks something";
    }
    auto& pictures = *Runtime::ConstantGameSettings().resourcesProvider;
    for (auto& name : pictures.GetIconNames()) EXPECT_EQ(pictures.GetIcon(name)->sprite->Name(), name);
    for (auto& name : pictures.GetGradientNames()) EXPECT_TRUE(pictures.GetGradient(name)) << name;
    for (auto& id : pictures.GetAchievementIconNames()) EXPECT_TRUE(pictures.GetAchievementIcon(id)) << id;
    for (auto* name : {"coins", "gems", "key"}) EXPECT_TRUE(pictures.GetIcon(name)) << name;
    // A name that does not exist must give nothing. If it gave some substitute picture, the checks
    // above would pass for missing icons too.
    EXPECT_FALSE(pictures.GetIcon("COIN"));
}
