/*
 * Decides what an item gives, and keeps random results in the saved data so that they stay the
 * same. UpdateModel() takes the current roll, builds the reward from it, and raises OnChanged only
 * if something differs. It relies on AvailableModel, whose own update must come first and already
 * calls RollSomethingToPayFor(). CreateReward() makes the roll: random amounts first, then fixed
 * goods, then special rules that overwrite earlier results.
 */
#include "meta/shop/items/RewardModel.h"

#include <algorithm>

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/base/AnyOf.h"
#include "engine/base/Number.h"
#include "engine/base/Random.h"
#include "meta/conditions/ConditionChecker.h"
#include "meta/shop/ShopCalculator.h"
#include "meta/shop/ShopContext.h"
#include "meta/shop/items/AvailableModel.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/heroes/PlayerSettingsSync.h"
#include "state/records/PlayerState.h"

RewardModel::RewardModel(const ShopContext& context, const ShopItemBalanceData& record, const AvailableModel& available)
    : context(context), record(record), available(available) {
    UpdateModel();
}

static bool AreSameBoxes(const LootboxesModel& some, const LootboxesModel& others) {
    // Compares number, order and names of the boxes, but not their contents.
    return std::ranges::equal(some.lootboxes, others.lootboxes,
                              [](auto& a, auto& b) { return a.LootBox.name == b.LootBox.name; });
}

void RewardModel::UpdateModel() {
    if (!available.willExistSoon) return;
    auto roll = CurrentRoll();
    ShopReward rolled(record, roll);
    // The boxes are compared as well, because the same roll can lead to other boxes. Before the
    // first update there is no old roll, so the first one counts as a change.
    bool isSame = roll == shopItemRewardData && AreSameBoxes(rolled.lootboxesModel, lootboxesModel);
    shopItemRewardData = std::move(roll);
    ShopReward::operator=(std::move(rolled));
    if (isSame) return;
    // The counter is shared by all models, so two different rewards don't get the same number,
    // even if they belong to different items.
    static int revisions = 0;
    revision = ++revisions;
    OnChanged.Raise();
}

ShopItemRewardData RewardModel::CurrentRoll() const {
    auto* saved = context.Saved().rolledRewards.Find(record.id);
    // A saved roll counts only while the item is random. A fixed reward is built anew from the
    // balance data, so changes there take effect.
    return saved && IsRandomItem(record) ? *saved : CreateRewardAndSaveIfNeed(context, record);
}

ShopItemRewardData RewardModel::CreateRewardAndSaveIfNeed(const ShopContext& context, const ShopItemBalanceData& item) {
    auto roll = CreateReward(context, item);
    if (IsRandomItem(item)) context.Saved().rolledRewards[item.id] = roll;
    return roll;
}

bool RewardModel::RollSomethingToPayFor(const ShopContext& context, const ShopItemBalanceData& item) {
    if (!item.price.adaptiveGemsPrice) return true;
    auto& rolls = context.Saved().rolledRewards;
    auto* saved = rolls.Find(item.id);
    // This is a copy, so it stays valid when the saved entry is erased below.
    auto roll = saved ? *saved : CreateRewardAndSaveIfNeed(context, item);
    if (ShopCalculator::CalculateAdaptiveGemsPrice(roll) >= 1) return true;
    // A worthless roll must not stay, or the item would be refused for ever. The next call rolls
    // again, when the hero may need something.
    rolls.erase(item.id);
    return false;
}

// ---- Whether the reward of an item is random

static bool IsUncertain(double chance) {
    return chance != 0 && chance != 1;
}

bool RewardModel::IsRandomItem(const ShopItemBalanceData& item) {
    auto& reward = item.reward.value();
    // An adaptive reward counts as random because it depends on the player's progress, and would
    // otherwise change while it is on offer.
    return reward.adaptiveReward || IsRandomItem(reward.coins) || IsRandomItem(reward.energy) ||
           IsRandomItem(reward.gems) || IsRandomItem(reward.pieces);
}
bool RewardModel::IsRandomItem(const ShopItemRewardElementBalanceData& element) {
    return IsUncertain(element.chance) && element.amountFrom != element.amountTo;
}
bool RewardModel::IsRandomItem(const ShopItemRewardPiecesBalanceData& pieces) {
    // A count of 0 gives no parts, so nothing is left to chance. An empty hero name means that the
    // hero is drawn.
    return pieces.count != 0 &&
           (IsUncertain(pieces.chance) || pieces.targetHero.empty() || IsUncertain(pieces.rareChances));
}

// ---- Choosing a random reward

/// Chances of 0 and 1 both mean "always". For them, no random number is used: it could be 1, which
/// would leave a paid item empty.
static bool Happens(double chance) {
    // With a chance of 0.3, a random part of 0.2 succeeds and one of 0.3 doesn't.
    return !IsUncertain(chance) || chance > Engine::Random().Part();
}

int RewardModel::RollCount(const ShopItemRewardElementBalanceData& element) {
    return Happens(element.chance) ? Engine::Random().Range(element.amountFrom, element.amountTo) : 0;
}

PiecesModel RewardModel::RollPiecesModel(const ShopContext& context, const ShopItemRewardPiecesBalanceData& pieces) {
    if (!Happens(pieces.chance)) return {};
    // No hero is drawn if there are no parts to give.
    return {pieces.count >= 1 ? RollTargetHero(context, pieces) : "", pieces.count};
}

bool RewardModel::HasLastRank(const std::string& hero) {
    PlayerSettingsSync his(hero);
    return his.Rating() >= his.MaxRating();
}

std::string RewardModel::RollTargetHero(const ShopContext& context, const ShopItemRewardPiecesBalanceData& pieces) {
    auto& named = pieces.targetHero;
    // A named hero is taken as it is, without a look at rank or quality. CalculateExist() has its
    // own test for a named hero who can't use parts.
    if (!named.empty() && !pieces.onlyForExistingHeroes) return named;
    // Here a chance of 0 means never, although Happens() would take it as always, so it is tested
    // first.
    auto quality =
        pieces.rareChances != 0 && Happens(pieces.rareChances) ? CharacterQuality::Rare : CharacterQuality::Normal;
    // The pool is a copy, so removing heroes from it leaves the list in the context untouched.
    auto pool = pieces.onlyForExistingHeroes ? context.existingHeroes() : context.allHeroes;
    std::erase_if(pool, [&](auto& hero) {
        return context.checkQuality(hero) != quality || (!named.empty() && hero != named) || HasLastRank(hero);
    });
    // The name is empty if no hero of the chosen quality can still use parts. No other quality is
    // tried.
    return pool.empty() ? "" : AnyOf(pool);
}

static void AddFixedGoods(ShopItemRewardData& roll, const ShopItemRewardBalanceData& reward) {
    for (auto& [id, quality] : reward.gears) roll.gearDatas.push_back({id, quality});
    // Each type is added once. If two entries have the same type, with counts of 2 and 3, the
    // first one stays and the roll holds 2.
    for (auto& [count, type] : reward.receipts)
        if (std::ranges::count(roll.receiptShopDatas, type, &ReceiptShopData::type) == 0)
            roll.receiptShopDatas.push_back({type, count});
    // The list is created only if there are boxes, and the loop below needs it only then.
    if (!reward.lootBoxes.empty()) roll.lootboxDatas.emplace();
    for (auto& [key, box] : reward.lootBoxes) roll.lootboxDatas->push_back({box.id, 1});
    if (!reward.metaboosters.empty()) roll.metaboostIds = reward.metaboosters;
}

static int CinemaCoins(const ShopContext& context) {
    auto& steps = context.economy.shopHelperBalanceData.CoinsCinemaProgressionBalanceData.ProgressionElements;
    const CoinsCinemaElementBalanceData* next = nullptr;
    // Finds the nearest step above the player's section, in whatever order the steps are listed.
    // With steps at 10, 20 and 30, a player at 20 gets the coins of step 30.
    for (auto& step : steps)
        if (step.maxSection > context.playerState.miscData.maxSection && (!next || step.maxSection < next->maxSection))
            next = &step;
    // Beyond the highest step, the last one in the list counts, and an empty list gives 0.
    return next ? next->coinsCount : steps.empty() ? 0 : steps.back().coinsCount;
}

static int EnergyForRefill() {
    auto& data = Runtime::GameSettings().data;
    int missing = WrappingDifference(data.energyMax, ToInt(Runtime::ResourceSettings().energy->Value()));
    // The amount lies between the maximum less the price of one play, and the maximum. With a
    // maximum of 100 and a price of 10, an energy of 5 gives 95, and an energy of 30 gives 90, not
    // 70.
    return std::min(std::max(missing, data.energyMax - data.energyCampaignPlayPrice), data.energyMax);
}

ShopItemRewardData RewardModel::CreateReward(const ShopContext& context, const ShopItemBalanceData& item) {
    auto& reward = item.reward.value();
    ShopItemRewardData roll;
    roll.coinsCount = RollCount(reward.coins);
    roll.energyCount = RollCount(reward.energy);
    roll.gemsCount = RollCount(reward.gems);
    if (reward.pieces.count != 0) {
        auto pieces = RollPiecesModel(context, reward.pieces);
        roll.pieceData = PieceData{pieces.piecesAmount, pieces.targetHeroName};
    }
    AddFixedGoods(roll, reward);
    // Without a lagging hero, the parts and coins rolled above remain.
    if (auto lag =
            reward.adaptiveReward ? context.conditionChecker.TryGetLaggingHeroData(item).LaggingHeroData : nullptr) {
        roll.pieceData = PieceData{lag->PiecesNotEnoughCount, lag->HeroName};
        roll.coinsCount = lag->CoinsNotEnoughCount;
    }
    if (item.category == ShopCategory::Cinema && item.type == ShopItemType::Coins)
        roll.coinsCount = CinemaCoins(context);
    if (reward.restoreFullEnergy) roll.energyCount = EnergyForRefill();
    // Comes last, so it wins if both kinds of refill are set.
    if (reward.restoreEnergyToGoFight) roll.energyCount = Runtime::GameSettings().data.energyCampaignPlayPrice;
    return roll;
}
