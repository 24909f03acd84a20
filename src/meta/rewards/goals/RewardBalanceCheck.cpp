/*
 * Checks the configured rewards against the boxes, gear, heroes, icons, texts and levels that the
 * game knows. FaultsOf examines one bundle of rewards, and Require turns its first fault into an
 * exception for code that can't go on with it. FaultsIn walks through daily rewards, achievements
 * and stage rewards, and collects every fault with the entry it belongs to, so that one run lists
 * them all.
 */
#include "meta/rewards/goals/RewardBalanceCheck.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/Runtime.h"
#include "engine/base/Error.h"
#include "meta/rewards/GearHelper.h"
#include "meta/rewards/goals/AchievementsFormatter.h"
#include "settings/balance/BalanceData.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/ResourcesProvider.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/UnconventionalResourcesSettings.h"

RewardBalanceCheck::Faults RewardBalanceCheck::FaultsOf(const std::vector<RewardElementBalanceData>& bundle) {
    Faults faults;
    auto& heroes = Runtime::GameSettings().data.characters;
    for (auto& element : bundle) {
        if (element.lootbox && !Runtime::UnconventionalResources().ContainsLootBox(element.lootbox->id))
            faults.push_back("unknown box " + element.lootbox->id);
        if (element.gears)
            for (auto& gear : *element.gears)
                if (!GearHelper::FindGear(gear.id) || !IsEnumerator(gear.gearQuality))
                    faults.push_back("unknown gear " + gear.id);
        if (element.scrolls && !IsEnumerator(element.scrolls->scrollsType)) faults.push_back("unknown receipts");
        // A count of 0 means that the element has no hero pieces, so its target isn't looked at.
        if (element.piecesCount != 0 && std::ranges::count(heroes, element.piecesTarget, &Character::name) == 0)
            faults.push_back("unknown hero " + element.piecesTarget);
    }
    // Counts across the whole bundle, as the limit applies to rewards granted together.
    if (std::ranges::count_if(bundle, [](auto& element) { return element.lootbox.has_value(); }) > 1)
        faults.push_back("more than one box");
    return faults;
}

void RewardBalanceCheck::Require(const std::vector<RewardElementBalanceData>& bundle) {
    // Faults are in the order of the elements, and the one about several boxes comes last. It is
    // thrown only if each element is fine by itself.
    if (auto faults = FaultsOf(bundle); !faults.empty()) throw Error(faults.front());
}

namespace {
// Collects the faults of one FaultsIn call. It keeps only a reference to the balance, which must
// outlive it.
struct RewardBalanceReading {
    const EconomyBalanceData& economy;
    RewardBalanceCheck::Faults faults = {};

    // A finished line reads like "BalanceData.json, achievement kills[0]: unknown icon star".
    void Note(const std::string& entry, const std::string& fault) {
        faults.push_back(fmt::format("BalanceData.json, {}: {}", entry, fault));
    }

    void Bundle(const std::string& entry, const std::vector<RewardElementBalanceData>& bundle) {
        for (auto& fault : RewardBalanceCheck::FaultsOf(bundle)) Note(entry, fault);
    }

    // Accepts any part of the balance that has lists of trigger and condition ids, and looks these
    // up in the shared tables of the economy.
    void Switches(const std::string& entry, const auto& module) {
        for (auto& id : module.triggers)
            if (!economy.triggers.contains(id)) Note(entry, "unknown trigger " + id);
        for (auto& id : module.conditions)
            if (!economy.conditions.contains(id)) Note(entry, "unknown condition " + id);
    }

    void Days(const std::string& entry, const DailyRewardProgressionBalanceData& progression) {
        if (progression.elements.empty()) Note(entry, "no days");
        // Each day is a bundle of its own, so several days may each have a box. The third day of
        // the first progression is named "dailyReward.progressions[0].elements[2]".
        for (int day = 0; auto& element : progression.elements)
            Bundle(fmt::format("{}.elements[{}]", entry, day++), {element});
    }

    void Chain(const AchievementsSequenceBalanceData& chain) {
        if (chain.achievements.empty()) Note("achievement " + chain.id, "no stages");
        // Counts from 0, as AchievementsFormatter does, because the number becomes part of the
        // text keys below.
        for (int stage = 0; auto& goal : chain.achievements) {
            auto entry = fmt::format("achievement {}[{}]", chain.id, stage);
            Bundle(entry, {goal.reward});
            if (!Runtime::ConstantGameSettings().resourcesProvider->GetAchievementIcon(goal.iconId))
                Note(entry, "unknown icon " + goal.iconId);
            for (auto* part : {"title", "description"})
                if (auto term = AchievementsFormatter::TermOf(chain.id, stage, part);
                    Engine::Terms().Find(term).empty())
                    Note(entry, "unknown term " + term);
            ++stage;
        }
    }

    /// A stage is completed when the player reaches the next one. So there can't be a reward for the very last stage.
    void Stages(const std::string& list, const std::vector<StageRewardBalanceData>& rewards, const auto& worlds) {
        int length = economy.stageRewardsBalanceData.sectionsPerChapter, chapters = int(worlds.size());
        // One length serves all chapters in the check below, so each world must have exactly that
        // many sections. An empty reward list needs no such match.
        for (auto& world : worlds)
            if (!rewards.empty() && int(world.sections.size()) != length)
                Note(list,
                     fmt::format("sectionsPerChapter is {}, but {} has {}", length, world.name, world.sections.size()));
        for (auto& [chapter, stage, bundle] : rewards) {
            auto entry = fmt::format("{} {}-{}", list, chapter, stage);
            Bundle(entry, bundle);
            // The comparison subtracts 1 in the last chapter only. With 3 chapters of 10 stages,
            // 2-10 and 3-9 are accepted, but 3-10 is out of reach.
            if (chapter < 1 || chapter > chapters || stage < 1 || stage > length - (chapter == chapters))
                Note(entry, "out of reach");
        }
    }
};
}  // namespace

// The order of the calls is the order of the faults in the result. An empty result means that none
// of these checks found anything.
RewardBalanceCheck::Faults RewardBalanceCheck::FaultsIn(const EconomyBalanceData& economy) {
    RewardBalanceReading reading{economy};
    reading.Switches("dailyReward", economy.dailyReward);
    for (int index = 0; auto& progression : economy.dailyReward.progressions)
        reading.Days(fmt::format("dailyReward.progressions[{}]", index++), progression);

    reading.Switches("achievementsBalanceData", economy.achievementsBalanceData);
    // Disabled sequences are skipped, just as AchievementsModule creates no model for them.
    for (auto& chain : economy.achievementsBalanceData.achievementsSequences)
        if (!chain.disabled) reading.Chain(chain);

    auto& stages = economy.stageRewardsBalanceData;
    reading.Switches("stageRewardsBalanceData", stages);
    reading.Stages("rewardsSequence", stages.rewardsSequence, Runtime::GameSettings().data.levels);
    // Hard mode is measured against its own levels, so its number of chapters may differ from that
    // of the normal mode.
    reading.Stages("hardModeRewardsSequence", stages.hardModeRewardsSequence, Runtime::GameSettings().data.hardLevels);
    return reading.faults;
}
