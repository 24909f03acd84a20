/*
 * Turns a reward's balance data into the picture, amount and name that the wheel shows, and checks
 * the balance for entries that can't be won or shown. A reward is treated as one prize even if
 * several of its fields are set: the first that matches decides. GetIconAndCount and NameOf test
 * scrolls, gems, keys and coins in the same order, so a change to one has to be made in the other.
 * FaultsIn sends the rewards through GetIconAndCount, so it finds the same gaps that a player
 * would see.
 */
#include "ui/screens/luckyspin/LuckySpinPrize.h"

#include <fmt/format.h>

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/text/Terms.h"
#include "meta/luckyspin/LuckySpinModule.h"
#include "settings/catalogue/Ability.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "settings/catalogue/ResourcesProvider.h"
#include "state/gear/EquipGear.h"
#include "ui/hud/abilities/AbilityLook.h"

// The name is compared with the runtime abilities first, and the first match wins; the converter
// is asked only if none matches.
std::shared_ptr<Ability> LuckySpinPrize::AbilityOf(const RewardElementBalanceData& reward) {
    for (auto& ability : Runtime::ConstantGameSettings().gameObjects->runtimeAbilities)
        if (ability->Name() == reward.ability) return ability;
    return PreboostersTypeParser::Convert(reward.ability);
}

LuckySpinPrize LuckySpinPrize::GetIconAndCount(const RewardElementBalanceData& reward) {
    if (!reward.ability.empty()) {
        auto ability = AbilityOf(reward);
        if (!ability) Log::Error(reward.ability + " ability not found");
        // An unknown ability is logged and still returned with amount 1 but no picture. The method
        // doesn't go on to gems or coins, and FaultsIn notes the missing picture.
        return {ability ? IconOf(*ability) : nullptr, 1};
    }
    if (auto& scrolls = reward.scrolls)
        return {Runtime::ConstantGameSettings().palette.GetIconByGearType(scrolls->scrollsType), scrolls->scrollsCount};
    auto& listed = *Runtime::ConstantGameSettings().resourcesProvider;
    if (reward.hardCount != 0) return {listed.GetSprite("gems"), reward.hardCount};
    if (reward.keysCount != 0) return {listed.GetSprite("key"), reward.keysCount};
    if (reward.softCount != 0) return {listed.GetSprite("coins"), reward.softCount};
    // A reward with nothing set ends here, with no picture and amount 0.
    return {};
}

// Coins are the fallback, so a reward with nothing set is also named as coins, though
// GetIconAndCount gives it no picture.
std::string LuckySpinPrize::NameOf(const RewardElementBalanceData& reward) {
    return Engine::Terms().FindOrSame(reward.scrolls          ? EquipGear::ReceiptName(reward.scrolls->scrollsType)
                                      : reward.hardCount != 0 ? "resource.gems"
                                      : reward.keysCount != 0 ? "resource.keys"
                                                              : "resource.coins");
}

std::vector<std::string> LuckySpinPrize::FaultsIn(const LuckySpinBalanceData& balance) {
    std::vector<std::string> faults;
    auto note = [&](const std::string& entry, const std::string& fault) {
        faults.push_back(fmt::format("BalanceData.json, {}: {}", entry, fault));
    };
    auto readWheel = [&](const std::string& entry, const std::vector<LuckySpinSequenceElementBalanceData>& wheel) {
        if (wheel.size() != LuckySpinModule::positions) note(entry, fmt::format("{} positions, not 8", wheel.size()));
        for (int i = 0; auto& [pool, weight] : wheel) {
            auto position = fmt::format("{}[{}]", entry, i++);
            // An empty pool and a missing weight together give one entry, and the loop below then
            // has nothing to check.
            if (pool.empty() || weight <= 0) note(position, "it can't be won: its rewards or its weight are missing");
            for (auto& reward : pool)
                if (!GetIconAndCount(reward).icon) note(position, "a prize without a picture");
        }
    };
    auto readMode = [&](const char* list, const std::vector<LuckySpinSequenceBalanceData>& sequences) {
        if (sequences.empty()) note(list, "no wheels");
        for (int i = 0; auto& sequence : sequences) {
            readWheel(fmt::format("{}[{}].elements", list, i), sequence.elements);
            // The index rises only here, after both calls have used it, so the two wheels of the
            // first sequence are reported as [0].elements and [0].advElements.
            readWheel(fmt::format("{}[{}].advElements", list, i++), sequence.advElements);
        }
    };
    readMode("luckySpinSequences", balance.luckySpinSequences);
    readMode("hardModeLuckySpinSequences", balance.hardModeLuckySpinSequences);
    return faults;
}
