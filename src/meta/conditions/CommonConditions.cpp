#include "meta/conditions/CommonConditions.h"

#include <algorithm>

#include "battle/level/map/LevelController.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "engine/base/Number.h"
#include "meta/conditions/ConditionChecker.h"
#include "settings/flags/ABProviderModule.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/currencies/UnconventionalResourcesSettings.h"
#include "state/gear/EquipData.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PlayerSettingsSync.h"
#include "state/records/PlayerState.h"
#include "tutorial/TutorialService.h"

using Checks = CommonConditions;
using Condition = ConditionBalanceData;

static ConditionResult Holds(bool holds) {
    return {.IsSatisfied = holds};
}

/// When several criteria return gear or numbers, the result contains those of the first one.
ConditionResult Checks::CheckAll(const Condition& asked) {
    static constexpr Check* checks[] = {CheckLevelPassed,
                                        CheckCurrentLevel,
                                        CheckLevelLower,
                                        CheckMaxSectionHigher,
                                        CheckHardModeMaxSectionHigher,
                                        CheckSessionNum,
                                        CheckInGameNow,
                                        CheckFeatureEnabled,
                                        CheckCurrentSectionNum,
                                        CheckSlotEnabled,
                                        CheckHasKeysChest,
                                        CheckTutorialDone,
                                        CheckIsPayingUser,
                                        CheckCinemaOpened,
                                        CheckCanUpgradeAnyGear,
                                        CheckHasUpgradedGear,
                                        CheckHasNotDressedGear,
                                        CheckHasDressedGear,
                                        CheckCanFuse,
                                        CheckStartCompanyCount,
                                        CheckKeyOpenedKeyChestCount,
                                        CheckOpenedAnyChestCount,
                                        CheckKillMonstersCount,
                                        CheckUnlockedHeroesCount,
                                        CheckUpgradeHeroesCount,
                                        CheckLeaderboardWinCount,
                                        CheckUpgradeGearCount,
                                        CheckFuseGearCount,
                                        CheckJoinSocialDiscord};
    ConditionResult result = Holds(true);
    for (auto* check : checks) result = result + check(asked);
    return result;
}

// ---- Kinds of criteria

template <class T>
static ConditionResult Is(const std::optional<T>& asked, const T& value) {
    return Holds(!asked || *asked == value);
}
static ConditionResult IsBelow(const std::optional<int>& asked, int value) {
    return Holds(!asked || *asked < value);
}

/// Whether the player has a piece of gear for which `has` returns true. `asked` only has to be set: it doesn't matter
/// whether its value is true or false.
static ConditionResult CheckGear(const std::optional<bool>& asked, bool pointsAtIt, auto has) {
    if (!asked) return {.IsSatisfied = true};
    for (auto& gear : Runtime::EquipData().Gear())
        if (has(*gear)) return {.IsSatisfied = true, .TargetGearId = pointsAtIt ? gear->Id() : ""};
    return {};
}

/// Whether the player has reached the target. Also returns the current value and the target, to show the progress.
static ConditionResult Goal(const std::optional<int>& target, int current) {
    if (!target) return Holds(true);
    return {.IsSatisfied = current >= *target, .achievementCurrentValue = current, .achievementTargetValue = *target};
}

static ConditionResult GoalOfHeroes(const std::optional<int>& target, auto count) {
    if (!target) return Holds(true);
    int sum = 0;
    for (auto& name : Runtime::GameSettings().characters())
        sum = WrappingSum(sum, count(Runtime::PlayerState().heroes.At(name)));
    return Goal(target, sum);
}

static int CurrentLevelIndex() {
    return Runtime::LevelSettingsProvider().OutsideEvent().CurrentLevelIndex();
}
static const StatisticData& Done() {
    return *Runtime::PlayerState().statisticData;
}

// ---- The player's progress

ConditionResult Checks::CheckLevelPassed(const Condition& asked) {
    return IsBelow(asked.levelPassed, CurrentLevelIndex());
}
ConditionResult Checks::CheckCurrentLevel(const Condition& asked) {
    return Is(asked.currentLevel, CurrentLevelIndex());
}
ConditionResult Checks::CheckLevelLower(const Condition& asked) {
    return Holds(!asked.levelLower || CurrentLevelIndex() < *asked.levelLower);
}
ConditionResult Checks::CheckMaxSectionHigher(const Condition& asked) {
    return IsBelow(asked.maxSectionHigher, Runtime::PlayerState().miscData.maxSection);
}
ConditionResult Checks::CheckHardModeMaxSectionHigher(const Condition& asked) {
    return IsBelow(asked.hardModeMaxSectionHigher, Runtime::PlayerState().hardMode.maxSection);
}
ConditionResult Checks::CheckSessionNum(const Condition& asked) {
    return IsBelow(asked.sessionNumHigher, Done().sessionId);
}
/// Also true when the tutorial doesn't exist.
ConditionResult Checks::CheckTutorialDone(const Condition& asked) {
    auto* service = asked.tutorialDone.empty() ? nullptr : TutorialService::Find();
    auto* tutorial = service ? service->FindModel(asked.tutorialDone) : nullptr;
    return Holds(!tutorial || tutorial->IsDone.Value());
}

// ---- The state of the running game

ConditionResult Checks::CheckInGameNow(const Condition& asked) {
    return Is(asked.inGameNow, Runtime::InBattleNow());
}
ConditionResult Checks::CheckFeatureEnabled(const Condition& asked) {
    return Holds(!asked.featureEnabled || ABProviderModule::GetBoolValue(*asked.featureEnabled));
}
ConditionResult Checks::CheckCurrentSectionNum(const Condition& asked) {
    auto* map = Runtime::InBattleNow() ? Runtime::OnBattle().LevelController.Get() : nullptr;
    return map ? Is(asked.currentSectionNum, map->CurrentSectionIndex()) : Holds(!asked.currentSectionNum);
}
ConditionResult Checks::CheckSlotEnabled(const Condition& asked) {
    if (!asked.slotsEnabled) return Holds(true);
    return Is(asked.slotsEnabled, PlayerSettingsSync(Runtime::PlayerSettings().Character()).BusterSlotsMax >= 1);
}
ConditionResult Checks::CheckHasKeysChest(const Condition& asked) {
    if (!asked.hasKeysChest) return Holds(true);
    float price = Runtime::UnconventionalResources().ByKeys().settings.priceKeys;
    return Is(asked.hasKeysChest, Runtime::ResourceSettings().keys->Value() >= price);
}
ConditionResult Checks::CheckIsPayingUser(const Condition& asked) {
    return Is(asked.isPayingUser, Runtime::PlayerState().economyData->isPayingUser);
}
ConditionResult Checks::CheckCinemaOpened(const Condition& asked) {
    if (!ABProviderModule::GetCloseCinemaForNotPaying()) return Holds(true);
    return Is(asked.isCinemaOpened, Runtime::PlayerState().economyData->isCinemaOpened);
}

// ---- The player's gear

ConditionResult Checks::CheckCanUpgradeAnyGear(const Condition& asked) {
    return CheckGear(asked.canUpgradeAnyGear, true, [](auto& gear) { return gear.CanUpgrade(); });
}
ConditionResult Checks::CheckHasUpgradedGear(const Condition& asked) {
    return CheckGear(asked.hasAnyUpgradedGear, true, [](auto& gear) { return gear.properties.level > 1; });
}
ConditionResult Checks::CheckHasNotDressedGear(const Condition& asked) {
    return CheckGear(asked.hasNotDressedGear, false, [](auto& gear) { return gear.owner.empty(); });
}
ConditionResult Checks::CheckHasDressedGear(const Condition& asked) {
    return CheckGear(asked.hasAnyDressedGear, false, [](auto& gear) { return !gear.owner.empty(); });
}
ConditionResult Checks::CheckCanFuse(const Condition& asked) {
    if (!asked.canFuseAnyGear) return {.IsSatisfied = true};
    OrderedMap<std::string, std::vector<std::string>> alike;
    for (auto& gear : Runtime::EquipData().Gear())
        alike[EquipGear::GetStatId(gear->gear->id, gear->properties.quality, 0)].push_back(gear->id);
    ConditionResult result;
    for (auto& [kind, ids] : alike)
        if (ids.size() > 2) result.TargetGearIds.push_back(ids);
    result.IsSatisfied = !result.TargetGearIds.empty();
    return result;
}

// ---- Counters for achievements

ConditionResult Checks::CheckStartCompanyCount(const Condition& asked) {
    return Goal(asked.startCompanyCount, Done().startCompanyCount);
}
ConditionResult Checks::CheckKeyOpenedKeyChestCount(const Condition& asked) {
    return Goal(asked.keyChestOpenedCount, Done().keyChestOpenedCount);
}
ConditionResult Checks::CheckOpenedAnyChestCount(const Condition& asked) {
    return Goal(asked.openAnyChestCount, Done().anyChestOpenedCount);
}
ConditionResult Checks::CheckKillMonstersCount(const Condition& asked) {
    return Goal(asked.killMonstersCount, Done().killedMonstersCount);
}
ConditionResult Checks::CheckUnlockedHeroesCount(const Condition& asked) {
    return GoalOfHeroes(asked.unlockedHeroesCount, [](auto& hero) { return hero.rating > 0 ? 1 : 0; });
}
ConditionResult Checks::CheckUpgradeHeroesCount(const Condition& asked) {
    return GoalOfHeroes(asked.upgradeHeroesCount, [](auto& hero) { return hero.level - 1; });
}
ConditionResult Checks::CheckLeaderboardWinCount(const Condition& asked) {
    return Goal(asked.winLeaderBoardCount, Done().winLeaderBoardCount);
}
ConditionResult Checks::CheckUpgradeGearCount(const Condition& asked) {
    return Goal(asked.upgradeGearCount, Done().gearUpgradeCount);
}
ConditionResult Checks::CheckFuseGearCount(const Condition& asked) {
    return Goal(asked.fuseGearCount, Done().gearFuseCount);
}
ConditionResult Checks::CheckJoinSocialDiscord(const Condition& asked) {
    return asked.joinSocialDiscord ? Goal(1, Done().discordJoinDone) : Holds(true);
}
