#include "meta/rewards/BattleReward.h"

#include "battle/actors/drops/GearDrop.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "battle/level/result/LevelCompleteData.h"
#include "core/GameServices.h"
#include "core/GrantStep.h"
#include "core/Runtime.h"
#include "meta/rewards/RewardItems.h"
#include "state/currencies/CurrencyModule.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/EquipData.h"
#include "state/records/PlayerState.h"
#include "state/saving/BattleStateModel.h"

static std::optional<BattleRewardData>& Kept() {
    return Runtime::PlayerState().gameData.unclaimedReward;
}

BattleRewardData BattleReward::From(const LevelCompleteData& result, const std::vector<SectionRewardInfo>& sections) {
    auto& modes = Runtime::LevelSettingsProvider();
    BattleRewardData reward{.isWin = result.isWin,
                            .isNewWorldUnlocked = result.isNewWorldUnlocked,
                            .isEvent = modes.IsEventBattle(),
                            .hardMode = modes.IsHard(),
                            .coins = result.coins,
                            .keys = result.keys,
                            .energy = result.energy,
                            .heroParts = {},
                            .sections = sections};
    for (auto& drop : result.pickedDrop.parts)
        if (auto* parts = dynamic_cast<PartRewardData*>(drop.rewardData.get()))
            reward.heroParts[parts->HeroName] += parts->Value;
    return reward;
}

void BattleReward::Keep(BattleRewardData reward) {
    GrantStep step;
    if (Kept()) {
        reward.gear = Kept()->gear;
        reward.receipts = Kept()->receipts;
    }
    Kept() = std::move(reward);
}

Handle BattleReward::KeepUntilTaken(GearDrop& drop) {
    auto item = drop.CreateGear()->Export();
    Kept()->gear.push_back(item);
    return drop.onPickup.Subscribe([id = item.id](auto&) {
        if (Kept()) std::erase_if(Kept()->gear, [&](auto& kept) { return kept.id == id; });
    });
}

Handle BattleReward::KeepUntilTaken(GearReceiptDrop& drop) {
    Kept()->receipts[drop.gearType] += drop.count;
    return drop.onPickup.Subscribe([](GearType type, int count) {
        if (Kept()) Kept()->receipts[type] -= count;
    });
}

void BattleReward::DoubleKept() {
    GrantStep step;
    if (!Kept()) return;
    Kept()->coins *= 2;
    Kept()->keys *= 2;
}

void BattleReward::ForgetKept() {
    Kept().reset();
}

/// What had not reached the hero when the battle ended.
static void GrantFinds(const BattleRewardData& kept) {
    auto gear = Runtime::EquipData().Gear();
    for (auto& item : kept.gear) gear.push_back(std::make_shared<EquipGear>(item));
    if (!kept.gear.empty()) Runtime::EquipData().SetGear(gear);
    for (auto& [type, count] : kept.receipts) Runtime::ResourceSettings().Receipts(type).Add(float(count));
}

void BattleReward::Grant(const BattleRewardData& reward) {
    GrantStep step;
    auto& currencies = *GameServices::Instance().currencyModule;
    currencies.Receive(CurrencyType::Soft, float(reward.coins));
    currencies.Receive(CurrencyType::Keys, float(reward.keys));
    Runtime::ResourceSettings().AddEnergy(reward.energy);
    for (auto& [hero, count] : reward.heroParts) Runtime::ResourceSettings().MagicParts(hero).Add(float(count));
    auto& known = Runtime::PlayerState().gameData.sectionRewardInfo;
    known.insert(known.end(), reward.sections.begin(), reward.sections.end());
    if (Kept()) GrantFinds(*Kept());
    ForgetKept();
}

std::optional<LevelCompleteData> BattleReward::GrantKept() {
    if (!Kept()) return {};
    GrantStep step;
    const auto reward = *Kept();
    Grant(reward);
    if (!reward.isEvent) BattleStateModel().ResetSave();  // event battles aren't saved
    auto mode = reward.isEvent ? GameMode::HeroRun : reward.hardMode ? GameMode::Hard : GameMode::Default;
    if (reward.isWin) Runtime::LevelSettingsProvider().Get(mode).LevelComplete();
    return LevelCompleteData{.isWin = reward.isWin,
                             .isNewWorldUnlocked = reward.isNewWorldUnlocked,
                             .coins = reward.coins,
                             .energy = reward.energy,
                             .keys = reward.keys};
}
