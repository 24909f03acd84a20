/*
 * Collects the statistics of the running battle and tells which level, section and attempt it is
 * in. Init must run first, because it creates revivesLeft, which the reset and the revive handlers
 * use. Loading a level resets the data, each section change appends a record, and damage, healing,
 * revives and the section's end write into the last record. Level statistics are kept in the
 * player state, but those of event battles go to eventLevelStatDatas.
 */
#include "battle/level/result/LevelLifecycle.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/CombatEvents.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "core/time/TimeUtils.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "online/analytics/StatModule.h"
#include "settings/balance/BalanceData.h"
#include "settings/schema/GameSettings.h"
#include "state/records/PlayerState.h"
#include "state/saving/BattleStateModel.h"

void LevelLifecycle::Init(const BalanceData& balance) {
    revivesLeft = std::make_unique<::RevivesLeft>(balance.economyBalanceData.misc);
    auto& battle = Runtime::EventService().Battle;
    disposables += battle.LevelLoaded.Subscribe([this] { OnLevelLoaded(); });
    disposables += battle.SectionChanged.Subscribe([this](auto& section) { SectionChanged(section); });
    disposables += battle.SectionEnded.Subscribe([this](SectionResult result, auto&) { OnSectionEnded(result); });
    disposables += battle.LevelSuccess.Subscribe([this](auto&) { OnLevelEnded(true); });
    disposables += battle.LevelFailed.Subscribe([this](auto&) { OnLevelEnded(false); });
    disposables += battle.ReviveAd.Subscribe([this] { OnAdRevive(); });
    disposables += battle.ReviveGem.Subscribe([this] { OnGemRevive(); });
    disposables += battle.GenericDieEnemy.Subscribe([](const DieEventData& death) {
        if (!death.visual.silence) CountUp(Runtime::PlayerState().statisticData->killedMonstersCount);
    });
    // The health with which the hero rises counts as gained: rising with 80 adds 80.
    disposables += battle.ResurrectPlayer.Subscribe([this](auto& risen) { HpChanged(ToInt(risen.self.hp.Value())); });
    // Gains are skipped here, because the heal and resurrect events supply them. Otherwise they
    // would count twice.
    disposables += battle.PlayerHPDelta.Subscribe([this](const HPDeltaEventData& change) {
        if (change.delta < 0) HpChanged(ToInt(change.delta));
    });
    disposables += battle.HealPlayer.Subscribe([this](const HealEventData& heal) { HpChanged(heal.value); });
    disposables += Runtime::EventService().Meta.MainMenuLoaded.Subscribe([this] { ClearCollectedData(); });
    MigrateLevelStatData();
}

// Indexing creates a missing entry and leaves an existing one as it is, so repeating this at each
// Init loses nothing.
void LevelLifecycle::MigrateLevelStatData() {
    auto& statistic = *Runtime::PlayerState().statisticData;
    for (auto* levels : {&statistic.levelStatDatas, &statistic.hardModeLevelStatDatas})
        for (int key = 0; key < int(Runtime::GameSettings().data.levels.size()); ++key) (*levels)[key];
}

int LevelLifecycle::CurrentStatLevelIndex() const {
    // Statistics count levels from 1, so index 0 becomes 1. The index comes from saved data, and a
    // plain + would be undefined for the largest int.
    return WrappingSum(Runtime::LevelSettingsProvider().Current().PlayedLevelIndex(), 1);
}

int LevelLifecycle::CurrentStatSectionNum() const {
    return CurrentMap().CurrentSectionIndex() + 1;
}

bool LevelLifecycle::IsHardMode() const {
    return Runtime::LevelSettingsProvider().IsHard();
}

OrderedMap<int, LevelStatData>& LevelLifecycle::CurrentLevelStatDatas() const {
    auto& statistic = *Runtime::PlayerState().statisticData;
    auto& campaign = IsHardMode() ? statistic.hardModeLevelStatDatas : statistic.levelStatDatas;
    auto& levels = Runtime::LevelSettingsProvider().IsEventBattle() ? eventLevelStatDatas : campaign;
    // Creates the entry of the current level if it is missing, so callers can rely on finding it
    // in the returned map.
    levels[CurrentStatLevelIndex()];
    return levels;
}

const SectionData& LevelLifecycle::CurrentSectionData() const {
    auto* section = CurrentMap().GetCurrentSectionData();
    if (!section) throw Error("the battle has no section yet");
    return *section;
}

// Empty until a level has ended during a battle. The span doesn't own the sections, so don't keep
// it longer than the map.
std::span<const SectionData> LevelLifecycle::SectionData() const {
    if (!endedMap) return {};
    return endedMap->GetAllSectionData();
}

/// Returns a random GUID of version 4: groups of 8, 4, 4, 4 and 12 digits.
static std::string NewKey() {
    // The fixed 4 is the version, and y marks the variant: it becomes 8, 9, a or b. The upper
    // bounds 16 and 12 have to be exclusive, because the last digit has index 15.
    std::string key = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx";
    for (char& digit : key)
        if (digit == 'x' || digit == 'y')
            digit = "0123456789abcdef"[digit == 'x' ? Engine::Random().Range(0, 16) : Engine::Random().Range(8, 12)];
    return key;
}

// Runs when a level loads and again when the main menu does, so nothing from one battle reaches
// the next.
void LevelLifecycle::ClearCollectedData() {
    revivesLeft->Reset();
    sectionStatDataList.clear();
    gameSessionActive = false;
    lastSectionStartTime = TimeUtils::Now();
    // The reports of one attempt share this key, which is what ties them together.
    AttemptKey = NewKey();
    X2Done = success = false;
    CurrentLevelStatIndex = CurrentSectionStatIndex = 0;
}

void LevelLifecycle::OnLevelLoaded() {
    // The reset has to come first, because it clears the two fields that are set next.
    ClearCollectedData();
    gameSessionActive = true;
    CurrentLevelStatIndex = CurrentStatLevelIndex();
    if (!Runtime::LevelSettingsProvider().IsEventBattle())
        BattleStateModel().BeginLevel(CurrentStatLevelIndex(), IsHardMode());
}

void LevelLifecycle::ReportHeroStuck() const {
    if (sectionStatDataList.empty()) return;
    GameServices::Instance().statModule->ReportHeroStuck(CurrentStatLevelIndex(), CurrentStatSectionNum(), IsHardMode(),
                                                         sectionStatDataList.back().name,
                                                         CurrentSectionData().variantIndex);
}

void LevelLifecycle::OnPhysicsStep() {
    // Time is added per physics step rather than read from a clock: with steps of 0.02 s, 50 of
    // them add 1 s.
    if (gameSessionActive) CurrentLevelStatData().attemptDurationSec += Physics::stepSeconds;
}

void LevelLifecycle::OnLevelEnded(bool isWon) {
    success = isWon;
    // Remembered for SectionData(), which the report of the level's end reads. Null if no battle
    // is running any more.
    endedMap = Runtime::InBattleNow() ? Runtime::OnBattle().LevelController : nullptr;
}

void LevelLifecycle::SectionChanged(const ::SectionData& section) {
    // The enemies are counted at the moment of the section change. After a win, this number is
    // also taken as the number killed.
    sectionStatDataList.push_back(
        {.name = section.name, .monstersInLevelCount = int(CurrentMap().GetEnemies(BattleSide::Enemy()).size())});
}

void LevelLifecycle::OnSectionEnded(SectionResult result) {
    // The end of one section is the start of the next, so the time between them belongs to the
    // later one. This comes before the check for an empty list, so the start moves on even when
    // there is no record.
    double now = TimeUtils::Now(), passed = now - std::exchange(lastSectionStartTime, now);
    if (sectionStatDataList.empty()) return Log::Info("Last section is null");
    auto& section = sectionStatDataList.back();
    // The times are in milliseconds: 12700 becomes 12 whole seconds.
    section.duration = std::trunc(passed / 1000);
    section.healthsRemaining = CurrentMap().Player()->hp.Value();
    // After a win the number from the section's start is used, without looking at the enemies
    // again. After another result, those that are dead now are counted.
    section.monstersKilledCount =
        result == SectionResult::Win
            ? section.monstersInLevelCount
            : int(std::ranges::count_if(CurrentMap().GetEnemies(BattleSide::Enemy()), &Combat::isDie));
    Log::Info(fmt::format("Section {} \"{}\": {} s, {} of {} enemies, health {} (lost {}, healed {})",
                          sectionStatDataList.size(), section.name, section.duration, section.monstersKilledCount,
                          section.monstersInLevelCount, section.healthsRemaining, section.sectionHealthLost,
                          section.sectionHealthEarned));
}

/// Adds up the health that the hero loses and gains in the current section.
void LevelLifecycle::HpChanged(int delta) {
    if (sectionStatDataList.empty()) return;
    // The sign picks the field, and both fields hold positive sums: -15 adds 15 to the health
    // lost.
    auto& section = sectionStatDataList.back();
    (delta > 0 ? section.sectionHealthEarned : section.sectionHealthLost) += std::abs(delta);
}

// The pointer to member selects the counter for the kind of revive. It rises together with
// revivesCount, so the total stays the sum of both kinds.
void LevelLifecycle::CountRevive(int SectionStatData::*kind) {
    if (sectionStatDataList.empty()) return;
    ++sectionStatDataList.back().revivesCount;
    ++(sectionStatDataList.back().*kind);
}

void LevelLifecycle::OnAdRevive() {
    CountRevive(&SectionStatData::adRevivesCount);
    // Called even if there was no section record to count the revive in, so the revives left stay
    // correct.
    revivesLeft->OnAdvRevive();
}

void LevelLifecycle::OnGemRevive() {
    CountRevive(&SectionStatData::gemRevivesCount);
    revivesLeft->OnGemRevive();
}
