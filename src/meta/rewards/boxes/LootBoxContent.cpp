/*
 * Fills the item list of a loot box, either with the fixed content of its settings or with a
 * random roll. Items are only described here and not given to the player. AddRoll draws amounts,
 * hero parts, receipts and gear, each from its own ranges and weights in the settings, and the
 * order in which they are appended is the order of the list.
 */
#include "meta/rewards/boxes/LootBoxContent.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/Runtime.h"
#include "core/tools/Common.h"
#include "engine/base/Error.h"
#include "engine/base/Number.h"
#include "meta/rewards/GearHelper.h"
#include "meta/rewards/RewardItems.h"
#include "meta/rewards/RollRewardHelper.h"
#include "settings/catalogue/Gear.h"
#include "settings/schema/GameSettings.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PlayerSettingsSync.h"
#include "state/heroes/PreviewAttributes.h"

constexpr int mostAtOnce = RollRewardHelper::mostAtOnce;

void LootBoxContent::AddAmount(RewardType type, int value) {
    // An amount of zero or less makes no item, so a roll of 0 gems isn't listed.
    if (value > 0) items.push_back(std::make_shared<SimpleResourceRewardData>(value, type));
}

void LootBoxContent::AddFixed(const FixedLootBoxSettings& box) {
    AddAmount(RewardType::Coins, box.coins);
    AddAmount(RewardType::Gems, box.gems);
    AddAmount(RewardType::Energy, box.energy);
    for (auto& [hero, count] : box.parts) items.push_back(std::make_shared<PartRewardData>(hero, count));
    // An unknown gear id is skipped, whereas an unknown hero above makes the constructor of the
    // item throw.
    for (auto& [id, quality] : box.gear)
        if (auto* gear = GearHelper::FindGear(id))
            items.push_back(std::make_shared<GearRewardData>(GearHelper::GetGearModel(*gear, quality)));
    for (auto& [type, count] : box.receipts) items.push_back(std::make_shared<ReceiptRewardData>(type, count));
}

void LootBoxContent::AddRoll(const LootBoxSettings& box) {
    // The amounts are drawn before the parts but listed after them. Moving these draws would
    // change what a given sequence of random numbers produces.
    int coins = box.coins.RandomInt(), gems = box.gems.RandomInt(), energy = box.energy.RandomInt();
    RollParts(box);
    AddAmount(RewardType::Energy, energy);
    AddAmount(RewardType::Coins, coins);
    AddAmount(RewardType::Gems, gems);
    if (!box.receiptsRange.empty()) RollReceipts(box);
    if (!box.gearRanges.empty()) RollGear(box);
}

static float WeightOfLockedHero(CharacterQuality quality) {
    for (auto& row : Runtime::GameSettings().data.characterQualityWeights)
        if (row.quality == quality) return row.weight;
    // A missing row is an error and not a weight of 0, which would silently keep these heroes out
    // of the boxes.
    throw Error(fmt::format("the balance has no weight for heroes of the quality {}", NameOf(quality)));
}

// Opened heroes are weighted by their own progress settings, locked ones by their quality. The
// exclusions of the box apply only to locked heroes, so an opened hero stays in the pool even when
// he is listed there. Heroes without attributes are left out.
static std::vector<std::pair<std::string, float>> HeroesByWeight(const LootBoxSettings& box) {
    std::vector<std::pair<std::string, float>> pool;
    for (auto& hero : Runtime::GameSettings().allowedCharacters()) {
        auto* attributes = PlayerSettings::GetCharacterAttributes(hero);
        if (!attributes) continue;
        if (Runtime::PlayerSettings().IsCharacterOpened(hero))
            pool.emplace_back(hero, PlayerSettingsSync(hero).CalculateWeight());
        else if (std::ranges::count(box.excludedHeroes, hero) == 0)
            pool.emplace_back(hero, WeightOfLockedHero(attributes->Quality));
    }
    return pool;
}

void LootBoxContent::RollParts(const LootBoxSettings& box) {
    auto pool = HeroesByWeight(box);
    for (int i = 0; i < ToInt(box.partsCharactersCount); ++i) {
        auto* picked = RandomElementByWeight(pool, [](auto& hero) { return hero.second; });
        // The pool can run out before the requested number of heroes is reached; the box then has
        // parts of fewer heroes.
        if (!picked) return;
        items.push_back(std::make_shared<PartRewardData>(picked->first, box.characterRange.RandomInt()));
        // Takes the hero out so that he can't be picked twice in one box. The pointer leads into
        // the pool and is invalid after this, so the item has to be made first.
        pool.erase(pool.begin() + (picked - pool.data()));
    }
}

void LootBoxContent::RollReceipts(const LootBoxSettings& box) {
    OrderedMap<GearType, int> rolled;
    // Each receipt is drawn separately, which is why the number is capped. A negative number draws
    // nothing.
    for (int left = std::min(box.receiptsAmount.RandomInt(), mostAtOnce); left > 0; --left)
        if (auto* row = RandomElementByWeight(box.receiptsRange, [](auto& row) { return row.percent; }))
            ++rolled[row->gearType];
    for (auto& [type, count] : rolled) items.push_back(std::make_shared<ReceiptRewardData>(type, count));
}

static const Gear& AnyGearByWeight() {
    auto* kind = RandomElementByWeight(GameSettings::GearsBase(), [](auto& gear) {
        auto& weights = Runtime::GameSettings().data.gearWeights;
        auto row = std::ranges::find(weights, gear->id, &GearWeight::name);
        // Gear without a row in the weights gets 0, so it takes no share of the draw.
        return row == weights.end() ? 0.f : row->weight;
    });
    if (!kind) throw Error("there is no gear for a loot box");
    return **kind;
}

void LootBoxContent::RollGear(const LootBoxSettings& box) {
    std::vector<GearQuality> qualities;
    for (auto& row : box.gearRanges) {
        float trials = std::min(row.countRange.Random(), float(mostAtOnce));
        // A fractional number of trials is rounded up: with 2.5, the loop runs for 0, 1 and 2,
        // which makes three trials.
        for (int made = 0; float(made) < trials; ++made)
            if (row.percent > float(Engine::Random().Range(0, 100))) qualities.push_back(row.quality);
    }
    // Brings the list to exactly the number of pieces of the box. With an amount of 3, one rolled
    // quality is followed by two of the fallback quality, while of five rolled ones the first
    // three stay. Rows that come earlier in gearRanges therefore take precedence.
    qualities.resize(std::size_t(std::clamp(box.gearAmount, 0, mostAtOnce)), box.fallbackGearQuality);
    for (auto quality : qualities)
        items.push_back(std::make_shared<GearRewardData>(GearHelper::GetGearModel(AnyGearByWeight(), quality)));
}
