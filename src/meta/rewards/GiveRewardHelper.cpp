/*
 * Carries out a reward bundle on the player's state and reports it. GiveReward first lets Check
 * look up the ids, then opens a GrantStep and adds gear, counters, the content of the chest and
 * abilities, in this order. The report comes last, because it needs the gear objects that AddGears
 * created and the chest actions that AddLootboxIncome has processed.
 */
#include "meta/rewards/GiveRewardHelper.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/level/map/LevelController.h"
#include "core/GrantStep.h"
#include "core/Runtime.h"
#include "engine/base/Error.h"
#include "engine/base/Guarded.h"
#include "engine/base/Log.h"
#include "meta/rewards/GearHelper.h"
#include "online/analytics/RewardStatData.h"
#include "online/analytics/StatModule.h"
#include "settings/catalogue/GameObjects.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/CommonRewardModel.h"
#include "state/currencies/CurrencyModule.h"
#include "state/currencies/ResourceSettings.h"
#include "state/records/PlayerState.h"

// Looks up the ids before anything is granted, because a failure halfway would leave the player
// with a part of the reward. Empty gear ids pass, as AddGears skips them too.
void GiveRewardHelper::Check(const CommonRewardModel& bundle) {
    for (auto& gear : bundle.Gears())
        if (!gear.id.empty() && !GearHelper::FindGear(gear.id)) throw Error(fmt::format("Gear {} not found", gear.id));
    auto& heroes = Runtime::GameSettings().data.characters;
    for (auto& [hero, count] : bundle.Pieces())
        if (std::ranges::find(heroes, hero, &Character::name) == heroes.end())
            throw Error(fmt::format("Player {} not found", hero));
    for (auto& element : bundle.RewardElements)
        if (element.lootbox && !element.lootbox->id.empty())
            Runtime::UnconventionalResources().ByName(element.lootbox->id);
}

void GiveRewardHelper::GiveReward(const CommonRewardModel& bundle, CurrencyEarnedSources source) {
    Check(bundle);
    // Begins after Check, so a rejected bundle doesn't even start a step.
    GrantStep step;
    auto gears = AddGears(bundle);
    AddCounters(bundle);
    AddLootboxIncome(bundle);
    for (auto& id : bundle.Abilities()) AddAbility(id);
    // The reward has been granted by now, so an error in the statistics must not look like a
    // failed grant to the caller.
    Guarded("the report of a reward", [&] { ReportReward(bundle, source, gears); });
}

GiveRewardHelper::Gears GiveRewardHelper::AddGears(const CommonRewardModel& bundle) {
    Gears added;
    // FindGear can return nullptr, but Check has already found this id. Calling AddGears without
    // Check would break that.
    for (auto& [id, quality] : bundle.Gears())
        if (!id.empty()) added.push_back(GearHelper::AddGear(*GearHelper::FindGear(id), quality));
    return added;
}

void GiveRewardHelper::AddCounters(const CommonRewardModel& bundle) {
    auto& resources = Runtime::ResourceSettings();
    m_currencyModule.Receive(CurrencyType::Soft, float(bundle.SoftAmount));
    m_currencyModule.Receive(CurrencyType::Hard, float(bundle.HardAmount));
    // Energy is added only when the amount is positive; zero or less leaves it as it is.
    if (bundle.EnergyAmount > 0) resources.AddEnergy(bundle.EnergyAmount);
    for (auto& [hero, count] : bundle.Pieces()) resources.MagicParts(hero).Add(float(count));
    for (auto& [type, count] : bundle.Receipts()) resources.Receipts(type).Add(float(count));
    resources.keys->Add(float(bundle.KeysAmount));
}

void GiveRewardHelper::AddLootboxIncome(const CommonRewardModel& bundle) {
    if (!bundle.hasChest()) return;
    Runtime::PlayerState().economyData->IncrementLootBoxCountByRootName(bundle.LootboxModel.settings.root);
    for (auto& action : bundle.LootBoxActions()) {
        action.Apply();
        // Replaces the action by one with the same data that does nothing. A second Apply can't
        // grant the content again, while ReportReward and the display can still read what was in
        // the chest.
        action = {action.data, [] {}, true};
    }
}

// Abilities act on the hero in the running battle and aren't stored here. Outside a battle, or
// while the level has no player, the ability is dropped with a warning.
void GiveRewardHelper::AddAbility(const std::string& id) {
    auto* level = Runtime::InBattleNow() ? Runtime::OnBattle().LevelController.Get() : nullptr;
    if (!level || !level->Player()) return Log::Warning(fmt::format("the reward {} needs a battle: skipped", id));
    auto* attack = level->Player()->Owner().Find<PlayerAttack>();
    auto ability = PreboostersTypeParser::Convert(id);
    // The other rewards have already been granted, so an error in this one must not stop the claim.
    Guarded("the reward " + id, [&] {
        if (attack && ability) attack->ExecuteAbility(*ability);
    });
}

void GiveRewardHelper::ReportReward(const CommonRewardModel& bundle, CurrencyEarnedSources from, const Gears& gears) {
    std::string source(NameOf(from));
    RewardStatData earned{.EnergyCount = bundle.EnergyAmount,
                          .CoinsCount = bundle.SoftAmount,
                          .GemsCount = bundle.HardAmount,
                          .KeysCount = bundle.KeysAmount};
    if (auto pieces = bundle.Pieces(); !pieces.empty()) earned.HeroTokens[pieces[0].first] = pieces[0].second;
    // Adds the content of the chest to the direct amounts: 100 coins in the bundle and 50 in the
    // chest are reported as 150.
    earned.Merge(RewardStatData::Of(bundle.LootBoxActions()));
    m_statModule.ReportCurrencyEarned(source, earned);
    if (auto receipts = bundle.Receipts(); !receipts.empty()) {
        OrderedMap<GearType, int> first;
        first[receipts[0].scrollsType] = receipts[0].scrollsCount;
        m_statModule.ReportMaterialEarned(first, source);
    }
    for (auto& gear : gears) m_statModule.ReportEquipItemGet(*gear, source);
}
