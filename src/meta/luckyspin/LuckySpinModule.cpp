#include "meta/luckyspin/LuckySpinModule.h"

#include <algorithm>

#include "abilities/modules/starters/AbilityCustomCommandModule.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/DebugSettings.h"
#include "core/GameSceneManager.h"
#include "core/GrantStep.h"
#include "core/events/BattleEvents.h"
#include "core/tools/AITools.h"
#include "core/tools/Common.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "meta/luckyspin/LuckySpinWorldModel.h"
#include "meta/rewards/GiveRewardHelper.h"
#include "settings/balance/BalanceData.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "state/currencies/CommonRewardModel.h"

LuckySpinModule::LuckySpinModule(const BalanceData& balanceData, GiveRewardHelper& giveRewardHelper)
    : balanceData(balanceData), giveRewardHelper(giveRewardHelper) {
    Prewarm();
    disposables += AbilityCustomCommandModule::LuckySpinWanted().Subscribe(
        [this](glm::vec3 place) { LuckySpinDrop(AITools::WithinReach(place)); });
}

LuckySpinModule::~LuckySpinModule() {
    if (cachedSpawnedAngel) cachedSpawnedAngel->Owner().Destroy();
}

// ---- The object that the hero picks up

void LuckySpinModule::Prewarm() {
    auto& pictures = Runtime::ConstantGameSettings().resourcesProvider;
    if (!pictures || !pictures->luckySpinPrefab) return;
    cachedSpawnedAngel = pictures->luckySpinPrefab->Copy().Find<LuckySpinWorldModel>();
}

void LuckySpinModule::LuckySpinDrop(glm::vec3 position) {
    if (DebugSettings::Current().skipGameplayStoppers) return;
    if (!cachedSpawnedAngel) return Log::Error("ResourcesProvider: luckySpinPrefab is no pickup of the lucky spin");
    cachedSpawnedAngel->SetActive(true);
    cachedSpawnedAngel->DropFrom(position);
}

void LuckySpinModule::OnLuckySpinCollidePlayer(std::function<void(Callback)> onRouletteOverCallback) {
    auto onClose = [onRouletteOverCallback, angel = cachedSpawnedAngel] {
        if (!onRouletteOverCallback) return;
        onRouletteOverCallback([angel] {
            if (angel) angel->SetActive(false);
        });
    };
    try {
        Wheel(false);
        GameSceneManager::OpenLuckySpinPopup(onClose);
    } catch (...) {
        Log::Caught("the lucky spin");
        onClose();
    }
}

void LuckySpinModule::SetTimeStop(bool stop) {
    standstill.reset();
    if (stop) standstill.emplace();
}

// ---- The rewards on the wheel

const LuckySpinSequenceBalanceData* LuckySpinModule::CurrentSequence() const {
    auto& balance = balanceData.economyBalanceData.luckySpinBalanceData;
    std::vector<const LuckySpinSequenceBalanceData*> rising;
    auto& modes = Runtime::LevelSettingsProvider();
    for (auto& sequence : modes.IsHard() ? balance.hardModeLuckySpinSequences : balance.luckySpinSequences)
        rising.push_back(&sequence);
    std::ranges::stable_sort(rising, {}, &LuckySpinSequenceBalanceData::maxLevel);
    int level = modes.Current().CurrentMaxSectionIndex(CurrentMap().CurrentSectionIndex());
    for (auto* sequence : rising)
        if (level < sequence->maxLevel) return sequence;
    return rising.empty() ? nullptr : rising.back();
}

bool LuckySpinModule::HasWheel(bool forAdv) const {
    auto* sequence = CurrentSequence();
    if (!sequence) return false;
    auto& wheel = forAdv ? sequence->advElements : sequence->elements;
    return wheel.size() == positions && std::ranges::none_of(wheel, [](auto& it) { return it.rewardsPool.empty(); });
}

const std::vector<LuckySpinSequenceElementBalanceData>& LuckySpinModule::Wheel(bool forAdv) const {
    if (!HasWheel(forAdv)) throw Error("BalanceData.json: luckySpinBalanceData has no complete wheel for this section");
    return forAdv ? CurrentSequence()->advElements : CurrentSequence()->elements;
}

template <class T>
static const T& DrawByWeight(const std::vector<T>& lots) {
    auto* drawn = RandomElementByWeight(lots, [](auto& lot) { return lot.weight; });
    return drawn ? *drawn : lots.back();
}

std::vector<RewardElementBalanceData> LuckySpinModule::GetRewards(bool forAdv) const {
    std::vector<RewardElementBalanceData> rewards;
    for (auto& position : Wheel(forAdv)) rewards.push_back(DrawByWeight(position.rewardsPool));
    return rewards;
}

LuckySpinRollData LuckySpinModule::PlayRoll(const std::vector<RewardElementBalanceData>& allRewards, bool isAdvTry) {
    auto& wheel = Wheel(isAdvTry);
    auto winner = std::size_t(&DrawByWeight(wheel) - wheel.data());
    if (winner >= allRewards.size()) throw Error("the wheel shows no reward where it would stop");
    FinalizeRoll(allRewards[winner], isAdvTry);
    return {int(winner), allRewards[winner]};
}

void LuckySpinModule::FinalizeRoll(const RewardElementBalanceData& winnerReward, bool isAdvTry) {
    CommonRewardModel prize(winnerReward);
    GrantStep step;
    giveRewardHelper.GiveReward(prize, CurrencyEarnedSources::lucky_spin);
    BattleEvents().LuckySpin.Publish(prize, isAdvTry);
}
