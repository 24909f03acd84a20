#pragma once

#include <string>
#include <vector>

#include "state/gear/EquipData.h"
#include "state/heroes/ActiveAbilitiesSlot.h"

struct Character;
struct CharacterLevel;
struct CharacterRating;

enum class CanUpgradeHeroResult { Success, CantCauseRatingCup, NotEnoughCurrency };
NAMES(CanUpgradeHeroResult, Success, CantCauseRatingCup, NotEnoughCurrency)
enum class CanUpgradeRatingResult { Success, AlreadyMaxRating, NotEnoughSoft, NotEnoughParts };
NAMES(CanUpgradeRatingResult, Success, AlreadyMaxRating, NotEnoughSoft, NotEnoughParts)

/// A hero's stats in a fight, for the screens that explain them.
struct DetailStats {
    float attackRating = 0, dps = 0, damage = 0, critDamage = 0, critDamageChance = 0, attackSpeed = 0;
    float additionalBossDamage = 0, additionalNonBossDamage = 0;
};

/// A hero at one level and rank: stats, prices, abilities and gear. It doesn't follow the player's progress: create a
/// new one when level or rank has changed.
class PlayerSettingsSync {
public:
    /// The hero at the saved level and rank.
    explicit PlayerSettingsSync(const std::string& characterName);
    PlayerSettingsSync(const std::string& characterName, int level, int rating);

    const std::string& Name() const;
    const Character& Raw() const { return settings; }
    int Level() const { return level; }
    int Rating() const { return rating; }
    int MaxRating() const;
    int MaxLevel() const;  ///< the highest level that the hero's rank allows
    void SetRating(int);   ///< a number above MaxRating() sets that rank
    void SetLevel(int);    ///< a number above MaxLevel() sets that level

    float Health() const;
    float Damage() const;
    float CriticalPercent() const;
    float CriticalMultiplicator() const;
    float MissPercent() const;
    float Speed() const;
    float AttackSpeed() const;
    float AttackExecutionSpeed() const;
    const CharacterLevel& NextLevel() const { return LevelRow(level + 1); }
    const CharacterLevel& LevelRow(int level) const;  ///< throws if the balance lacks the level
    float HealthNextLevel() const;
    float DamageNextLevel() const;
    float AttackSpeedNextLevel() const;
    float HealthFirstLevel() const;
    float DamageFirstLevel() const;
    float HealthMaxLevel() const;  ///< the health at MaxLevel()
    float DamageMaxLevel() const;
    DetailStats GetDetailStats(bool nextLevel) const { return GetDetailStats(nextLevel, WornGear()); }
    AddStatsValue GetAddStatsValue() const { return GetAddStatsValue(WornGear()); }
    DetailStats GetDetailStats(bool nextLevel, const EquipData::Gears&) const;
    AddStatsValue GetAddStatsValue(const EquipData::Gears&) const;

    int ExpToNextLevel() const;                      ///< the price in coins; 0 at the last level
    int ExpToNextRating() const;                     ///< the price in coins; without meaning at the last rank
    int MagicPartsToNextLevel() const { return 0; }  ///< always 0, since levels cost only coins
    const CharacterRating& currentCharacterRating() const;
    int MagicPartsToNextRating() const;
    CanUpgradeHeroResult CanUpgrade() const;
    CanUpgradeRatingResult CanUpgradeRating() const;
    /// How likely rewards contain parts of this hero, compared with other heroes.
    float CalculateWeight() const;

    int BusterSlots() const { return 0; }  ///< always 0, since heroes have no booster slots
    int BusterSlotsMax = 0;
    void UpdateAbiities();  ///< reads the abilities from the balance again
    /// The abilities by rank, even of ranks that the hero hasn't reached. Returned by value, since callers often ask a
    /// temporary object.
    OrderedMap<int, std::vector<std::string>> AllAbilities() const { return abilities; }
    std::vector<std::string> ActiveAbilities() const;  ///< the abilities of the ranks that the hero has reached
    /// A slot for each active ability that the player can use at will.
    std::vector<std::shared_ptr<ActiveAbilitiesSlot>> GetSlots(bool addCharacterActiveAbilities = true) const;

    // The items that the hero carries in a battle
    EquipData::Items equipment;
    EquipData::Gears pickedGear;
    EquipData::Gears WornGear() const;
    void AddEquip(std::shared_ptr<EquipItem> item) { equipment.push_back(std::move(item)); }
    /// Adds gear that was picked up. It is saved at once, so that the player keeps it if the game is closed during the
    /// battle.
    void PickEquip(std::shared_ptr<EquipGear>);
    /// Called after the battle: the player keeps gear that the hero has picked up, and loses the hero's EquipAbility
    /// items.
    void PurgeEquip() const;

private:
    const Character& settings;
    int level = 0, rating = 0;
    OrderedMap<int, std::vector<std::string>> abilities;
};
