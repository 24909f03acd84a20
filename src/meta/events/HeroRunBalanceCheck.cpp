#include "meta/events/HeroRunBalanceCheck.h"

#include <fmt/format.h>

#include <algorithm>

#include "meta/events/HeroRunModule.h"
#include "meta/rewards/goals/RewardBalanceCheck.h"
#include "settings/schema/GameSettings.h"
#include "state/heroes/PlayerSettings.h"

std::vector<std::string> HeroRunBalanceCheck::HeroesOf(const GameSettings& gs, CharacterQuality quality) {
    auto heroes = gs.characters();
    std::erase_if(heroes, [quality](auto& name) { return PlayerSettings::GetQuality(name) != quality; });
    return heroes;
}

std::string HeroRunBalanceCheck::WhatIsLacking(const GameSettings& gs) {
    if (!HeroRunModule::IsValidConfig(gs)) return "its settings";
    if (gs.data.levelsHeroRun.empty()) return "levels";
    for (auto quality : HeroRunModule::heroQualities)
        if (HeroesOf(gs, quality).empty()) return fmt::format("a hero who is {}", NameOf(quality));
    return {};
}

/// For a chest, only checks whether it exists, because creating its CommonRewardModel would roll its content.
static std::vector<std::string> FaultsOfPrize(const RewardElementBalanceData& prize) {
    auto faults = RewardBalanceCheck::FaultsOf({prize});
    if (faults.empty() && !prize.lootbox && !HeroRunGetIconHelper::Get(CommonRewardModel(prize)))
        faults.push_back("a prize without picture");
    return faults;
}

static std::vector<std::string> FaultsOfEventWorld(const Settings& data, int world) {
    std::vector<std::string> faults;
    int sections = 0, before = 0;
    for (auto& level : data.levelsHeroRun) {
        if (level.maxWorld != world) continue;
        sections += int(level.sections.size());
        if (std::ranges::any_of(level.sections, &LevelSection::sectionOneTimeKeysReward))
            faults.push_back(level.name + " would use up the one-time keys of the campaign");
    }
    if (sections == 0) faults.push_back("no levels");
    auto& rows = data.heroRunRewardsSettings.Rewards;
    if (std::ranges::count(rows, world, &HeroRunRewardSettings::MaxWorld) == 0) faults.push_back("no track");
    for (auto& [rowWorld, threshold, prize] : rows) {
        if (rowWorld != world) continue;
        auto note = [&, at = threshold](auto& fault) { faults.push_back(fmt::format("at {}, {}", at, fault)); };
        // The player gets a reward when the index of his section reaches the threshold. The first section, 0, is too
        // early for a reward, and the last one is `sections - 1`.
        if (sections > 0 && (threshold < 1 || threshold >= sections)) note("out of reach");
        if (threshold < std::exchange(before, threshold)) note("out of order");
        for (auto& fault : FaultsOfPrize(prize)) note(fault);
    }
    return faults;
}

std::vector<std::string> HeroRunBalanceCheck::FaultsIn(const GameSettings& gs) {
    std::vector<std::string> faults;
    for (int world = 1; world < std::max(2, int(gs.data.levels.size())); ++world)
        for (auto& fault : FaultsOfEventWorld(gs.data, world))
            faults.push_back(fmt::format("GameSettings.yaml, hero run of event world {}: {}", world, fault));
    return faults;
}
