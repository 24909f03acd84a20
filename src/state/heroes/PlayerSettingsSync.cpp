#include "state/heroes/PlayerSettingsSync.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/Runtime.h"
#include "engine/base/Error.h"
#include "engine/base/Letters.h"
#include "engine/base/Number.h"
#include "settings/catalogue/Ability.h"
#include "settings/catalogue/GameObjectsFactory.h"
#include "settings/schema/Character.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/EquipAbility.h"
#include "state/heroes/PlayerSettings.h"
#include "state/records/PlayerState.h"

PlayerSettingsSync::PlayerSettingsSync(const std::string& characterName)
    : PlayerSettingsSync(characterName, Runtime::PlayerState().heroes.At(characterName).level,
                         Runtime::PlayerState().heroes.At(characterName).rating) {}

PlayerSettingsSync::PlayerSettingsSync(const std::string& characterName, int level, int rating)
    : settings(PlayerSettings::GetCharacterSettings(characterName)) {
    for (auto& item : Runtime::EquipData().Equipment())
        if (item->owner == characterName) equipment.push_back(item);
    SetRating(rating);
    SetLevel(level);
}

const std::string& PlayerSettingsSync::Name() const {
    return settings.name;
}

int PlayerSettingsSync::MaxRating() const {
    return settings.ratings.empty() ? 0 : settings.ratings.back().ratingIndex;
}

int PlayerSettingsSync::MaxLevel() const {
    auto isOpen = [&](auto& row) { return std::max(row.ratingNeeded, 1) <= rating; };
    return std::max(int(std::ranges::count_if(settings.levels, isOpen)), 1);
}

void PlayerSettingsSync::SetRating(int next) {
    UpdateAbiities();
    rating = std::max(std::min(next, MaxRating()), 0);
}
void PlayerSettingsSync::SetLevel(int next) {
    next = std::min(next, MaxLevel());
    LevelRow(next);
    UpdateAbiities();
    level = next;
}

const CharacterLevel& PlayerSettingsSync::LevelRow(int row) const {
    if (row < 1 || row > int(settings.levels.size()))
        throw Error(fmt::format("the balance has no level {} of {}", row, settings.name));
    return settings.levels[row - 1];
}

float PlayerSettingsSync::Health() const {
    return LevelRow(level).health;
}
float PlayerSettingsSync::Damage() const {
    return LevelRow(level).damage;
}
float PlayerSettingsSync::CriticalPercent() const {
    return LevelRow(level).criticalPercent;
}
float PlayerSettingsSync::CriticalMultiplicator() const {
    return LevelRow(level).criticalMultiplicator;
}
float PlayerSettingsSync::MissPercent() const {
    return LevelRow(level).missPercent;
}
float PlayerSettingsSync::Speed() const {
    return LevelRow(level).speed;
}
float PlayerSettingsSync::AttackSpeed() const {
    return LevelRow(level).attackSpeed;
}
float PlayerSettingsSync::AttackExecutionSpeed() const {
    return LevelRow(level).attackAnimationSpeed;
}

float PlayerSettingsSync::HealthNextLevel() const {
    return NextLevel().health;
}
float PlayerSettingsSync::DamageNextLevel() const {
    return NextLevel().damage;
}
float PlayerSettingsSync::AttackSpeedNextLevel() const {
    return NextLevel().attackSpeed;
}
float PlayerSettingsSync::HealthFirstLevel() const {
    return LevelRow(1).health;
}
float PlayerSettingsSync::DamageFirstLevel() const {
    return LevelRow(1).damage;
}
float PlayerSettingsSync::HealthMaxLevel() const {
    return LevelRow(MaxLevel()).health;
}
float PlayerSettingsSync::DamageMaxLevel() const {
    return LevelRow(MaxLevel()).damage;
}

static void ForEachEffect(const EquipData::Gears& gears, auto visit) {
    for (auto& gear : gears)
        for (auto& effect : gear->gear->modificators) visit(effect, gear->properties.quality, gear->properties.level);
}

AddStatsValue PlayerSettingsSync::GetAddStatsValue(const EquipData::Gears& gears) const {
    AddStatsValue sum;
    ForEachEffect(gears, [&](auto& effect, auto quality, int gearLevel) {
        sum += effect.GetAbsoluteAddStats(quality, gearLevel);
        sum += effect.GetRelativeAddStats(*this, quality, gearLevel);
    });
    return sum;
}

namespace {
/// The hero's attack stats, with the effects of gear added.
struct AttackFigures {
    explicit AttackFigures(const CharacterLevel& hero)
        : critPercent(hero.criticalPercent),
          critChance(hero.criticalPercent),
          critMultiplier(hero.criticalMultiplicator),
          bossCritMultiplier(hero.criticalMultiplicator) {}

    void Add(const std::string& effect, float value) {
        if (effect == "CritDamage") critDPS += value;
        if (effect == "CritChance") critChance += value;
        if (effect == "CritPower") critMultiplier += value * critPercent / 100;
        if (effect == "DamageBoss") bossDPS += value;
        if (effect == "DamageNoneBoss") nonBossDPS += value;
        if (effect == "BossCritPower") bossCritMultiplier += value * critPercent / 100;
    }

    float critPercent, critChance, critMultiplier, bossCritMultiplier;
    float critDPS = 0, bossDPS = 0, nonBossDPS = 0;
};
}  // namespace

DetailStats PlayerSettingsSync::GetDetailStats(bool nextLevel, const EquipData::Gears& gears) const {
    auto& now = LevelRow(level);
    auto& base = nextLevel ? LevelRow(level + 1) : now;

    AddStatsValue absolute, relative;
    AttackFigures attack(now);
    ForEachEffect(gears, [&](auto& effect, auto quality, int gearLevel) {
        absolute += effect.GetAbsoluteAddStats(quality, gearLevel);
        relative += effect.GetRelativeAddStats(*this, quality, gearLevel);
        attack.Add(effect.name, effect.Value(quality, gearLevel));
    });

    float damage = base.damage + float(absolute.damage) + base.damage / now.damage * float(relative.damage);
    float dps = (relative.attackSpeed + base.attackSpeed) * (damage / base.attackSpeed);
    float attackSpeed = relative.attackSpeed + now.attackSpeed;
    float boss = attack.bossDPS * 0.5f;
    return {.attackRating = dps + attack.critMultiplier * (dps * attack.critChance / 100) +
                            attack.critChance * attack.critDPS / 100 + boss + attack.nonBossDPS * 0.5f +
                            boss * (attack.critChance / 100 + attack.bossCritMultiplier / 100),
            .dps = dps,
            .damage = damage / now.attackSpeed,
            .critDamage = (attack.critDPS + dps * attack.critMultiplier) / attackSpeed,
            .critDamageChance = attack.critChance,
            .attackSpeed = attackSpeed,
            .additionalBossDamage = attack.bossDPS / now.attackSpeed,
            .additionalNonBossDamage = attack.nonBossDPS / now.attackSpeed};
}

int PlayerSettingsSync::ExpToNextLevel() const {
    return level < int(settings.levels.size()) ? ToInt(settings.levels[level].expTolevelUp) : 0;
}
int PlayerSettingsSync::ExpToNextRating() const {
    return rating < int(settings.ratings.size()) ? settings.ratings[rating].coinsToLevelUp : 0;
}
const CharacterRating& PlayerSettingsSync::currentCharacterRating() const {
    return settings.ratings.at(rating);
}
int PlayerSettingsSync::MagicPartsToNextRating() const {
    return currentCharacterRating().magicParts;
}

CanUpgradeHeroResult PlayerSettingsSync::CanUpgrade() const {
    if (level >= MaxLevel()) return CanUpgradeHeroResult::CantCauseRatingCup;
    bool canPay = Runtime::ResourceSettings().coins->Value() >= float(ExpToNextLevel());
    return canPay ? CanUpgradeHeroResult::Success : CanUpgradeHeroResult::NotEnoughCurrency;
}

CanUpgradeRatingResult PlayerSettingsSync::CanUpgradeRating() const {
    auto& resources = Runtime::ResourceSettings();
    if (rating >= MaxRating()) return CanUpgradeRatingResult::AlreadyMaxRating;
    if (resources.MagicParts(Name()).Value() < float(MagicPartsToNextRating()))
        return CanUpgradeRatingResult::NotEnoughParts;
    if (resources.coins->Value() < float(ExpToNextRating())) return CanUpgradeRatingResult::NotEnoughSoft;
    return CanUpgradeRatingResult::Success;
}

float PlayerSettingsSync::CalculateWeight() const {
    if (rating >= MaxRating()) return 0;
    int reached = rating;
    float parts = Runtime::ResourceSettings().MagicParts(Name()).Value();
    while (reached < int(settings.ratings.size()) - 1 && parts > float(settings.ratings[reached].magicParts))
        parts -= float(settings.ratings[reached++].magicParts);
    return settings.levels.at(reached).weight;
}

void PlayerSettingsSync::UpdateAbiities() {
    abilities = {};
    for (auto& row : settings.ratings) abilities[row.ratingIndex] = {row.ability};
}

std::vector<std::string> PlayerSettingsSync::ActiveAbilities() const {
    std::vector<std::string> reached;
    for (auto& [rank, ids] : abilities)
        for (auto& id : ids)
            if (rank <= rating && !IsBlank(id)) reached.push_back(id);
    return reached;
}

std::vector<std::shared_ptr<ActiveAbilitiesSlot>> PlayerSettingsSync::GetSlots(bool addCharacterActiveAbilities) const {
    std::vector<std::shared_ptr<ActiveAbilitiesSlot>> slots;
    if (!addCharacterActiveAbilities) return slots;
    for (auto& id : ActiveAbilities()) {
        auto ability = Runtime::GameSettings().GameObjectsFactory()->AbilityInstantiate(id);
        if (ability->canBeActiveAbility)
            slots.push_back(std::make_shared<ActiveAbilitiesSlot>(int(slots.size()) + 1, true, ability,
                                                                  ActiveAbilitiesSlot::unlimited));
    }
    return slots;
}

EquipData::Gears PlayerSettingsSync::WornGear() const {
    EquipData::Gears worn;
    for (auto& item : equipment)
        if (auto gear = std::dynamic_pointer_cast<EquipGear>(item)) worn.push_back(gear);
    return worn;
}

void PlayerSettingsSync::PickEquip(std::shared_ptr<EquipGear> gear) {
    auto items = Runtime::EquipData().Equipment();
    items.push_back(pickedGear.emplace_back(std::move(gear)));
    Runtime::EquipData().SetEquipment(items);
}

void PlayerSettingsSync::PurgeEquip() const {
    auto& store = Runtime::EquipData();
    auto items = store.Equipment();
    std::erase_if(items, [&](auto& item) { return item->owner == Name() && dynamic_cast<EquipAbility*>(item.get()); });
    for (auto& gear : pickedGear)
        if (!store.FindGear(gear->Id())) items.push_back(gear);  // a sync may have removed the gear
    store.SetEquipment(items);
}
