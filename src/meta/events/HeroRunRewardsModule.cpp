#include "meta/events/HeroRunRewardsModule.h"

#include <fmt/format.h>

#include <algorithm>
#include <ranges>

#include "core/GameServices.h"
#include "core/GrantStep.h"
#include "core/Runtime.h"
#include "engine/base/Error.h"
#include "meta/rewards/GiveRewardHelper.h"
#include "settings/schema/GameSettings.h"
#include "state/records/PlayerState.h"

HeroRunRewardsModule::HeroRunRewardsModule(const GameSettings& gs, Channel<>& updateRewards) : gs(gs) {
    disposables += updateRewards.Subscribe([this] { CreateModels(); });
}

HeroRunData& HeroRunRewardsModule::MyData() {
    return Runtime::PlayerState().heroRunData;
}

std::vector<HeroRunRewardSettings> HeroRunRewardsModule::CurrentRewardsSequence() const {
    OrderedMap<int, std::vector<HeroRunRewardSettings>> groups;
    for (auto& row : gs.data.heroRunRewardsSettings.Rewards) groups[row.MaxWorld].push_back(row);
    std::vector<std::string> lines;
    for (auto& [world, rows] : groups) {
        auto sections = rows | std::views::transform(&HeroRunRewardSettings::MaxSection);
        lines.push_back(fmt::format("{} {}", world, fmt::join(sections, ",")));
    }
    Log::Info(fmt::format("{}", fmt::join(lines, "\n")));
    if (auto* own = groups.Find(MyData().eventWorld)) return *own;
    Log::Info("IN");
    return groups.empty() ? std::vector<HeroRunRewardSettings>() : std::prev(groups.end())->second;
}

void HeroRunRewardsModule::CreateModels() {
    RewardsModels.clear();
    for (auto& row : CurrentRewardsSequence()) {
        if (row.MaxWorld != MyData().eventWorld) return;
        int i = int(RewardsModels.size());
        CommonRewardModel bundle(row.Reward);
        RewardsModels.emplace_back([this, i] { return GetIsClaimed(i); }, [this, i] { return GetIsClaimAllowed(i); },
                                   [this, i] { return ClaimIntent(i); }, bundle,
                                   HeroRunRewardModel::Picture([bundle] { return HeroRunGetIconHelper::Get(bundle); }),
                                   row.MaxSection, gs.data.heroRunSettings.HeroRunSectionsPerEventWorld);
    }
}

bool HeroRunRewardsModule::GetIsClaimed(int index) const {
    return std::ranges::count(MyData().claimedRewards, index) > 0;
}

bool HeroRunRewardsModule::GetIsClaimAllowed(int index) const {
    return index >= 0 && index < std::ssize(RewardsModels) &&
           MyData().maxSection >= RewardsModels[std::size_t(index)].MaxSection && !GetIsClaimed(index);
}

ClaimRewardResult HeroRunRewardsModule::ClaimIntent(int index) try {
    if (GetIsClaimed(index)) return ClaimRewardFailReason::alreadyClaimed;
    if (index < 0 || index >= std::ssize(RewardsModels)) throw Error(fmt::format("there is no reward {}", index));
    if (!GetIsClaimAllowed(index)) return ClaimRewardFailReason::conditionNotSatisfied;
    GrantStep step;
    GameServices::Instance().giveRewardHelper->GiveReward(RewardsModels[std::size_t(index)].CommonRewardModel,
                                                          CurrencyEarnedSources::hero_run);
    MyData().claimedRewards.push_back(index);
    return true;
} catch (...) {
    Log::Caught("a reward of the hero run");
    return ClaimRewardFailReason::unhandledException;
}

HeroRunRewardModel HeroRunRewardsModule::NextReward() const {
    auto next = std::ranges::find_if(RewardsModels, &HeroRunRewardModel::CanClaim);
    return next == RewardsModels.end() ? HeroRunRewardModel() : *next;
}

ClaimRewardResult HeroRunRewardsModule::ClaimNextIntent() {
    auto next = NextReward();
    return next.IsDefault() ? ClaimRewardFailReason::alreadyClaimed : next.ClaimIntent();
}

bool HeroRunRewardsModule::HasAnyUnclaimedReward() const {
    return std::ranges::any_of(RewardsModels, &HeroRunRewardModel::CanClaim);
}
