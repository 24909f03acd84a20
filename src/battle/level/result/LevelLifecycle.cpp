#include "battle/level/result/LevelLifecycle.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/CombatEvents.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "core/time/TimeUtils.h"
#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "settings/balance/BalanceData.h"
#include "state/records/PlayerState.h"
#include "state/saving/BattleStateModel.h"

void LevelLifecycle::Init(const BalanceData& balance) {
    revivesLeft = std::make_unique<::RevivesLeft>(balance.economyBalanceData.misc);
    auto& battle = Runtime::EventService().Battle;
    disposables += battle.LevelLoaded.Subscribe([this] { OnLevelLoaded(); });
    disposables += battle.SectionChanged.Subscribe([this](auto& section) { SectionChanged(section); });
    disposables += battle.SectionEnded.Subscribe([this](SectionResult result, auto&) { OnSectionEnded(result); });
    disposables += battle.ReviveGem.Subscribe([this] { OnGemRevive(); });
    disposables += battle.GenericDieEnemy.Subscribe([](const DieEventData& death) {
        if (!death.visual.silence) ++Runtime::PlayerState().statisticData->killedMonstersCount;
    });
    disposables += battle.ResurrectPlayer.Subscribe([this](Combat& hero) { HpChanged(ToInt(hero.hp.Value())); });
    disposables += battle.PlayerHPDelta.Subscribe([this](const HPDeltaEventData& change) {
        if (change.delta < 0) HpChanged(ToInt(change.delta));
    });
    disposables += battle.HealPlayer.Subscribe([this](const HealEventData& heal) { HpChanged(heal.value); });
    disposables += Runtime::EventService().Meta.MainMenuLoaded.Subscribe([this] { ClearCollectedData(); });
}

int LevelLifecycle::CurrentStatLevelIndex() const {
    return Runtime::LevelSettingsProvider().Current().CurrentLevelIndex() + 1;
}

LevelStatData& LevelLifecycle::CurrentLevelStatData() const {
    auto& state = Runtime::PlayerState();
    auto& statistic = *state.statisticData;
    return (state.hardMode.active ? statistic.hardModeLevelStatDatas
                                  : statistic.levelStatDatas)[CurrentStatLevelIndex()];
}

static std::string NewKey() {
    auto part = [] { return unsigned(Engine::Random().Range(0, std::numeric_limits<int>::max())); };
    return fmt::format("{:08x}-{:08x}-{:08x}-{:08x}", part(), part(), part(), part());
}

void LevelLifecycle::ClearCollectedData() {
    revivesLeft->Reset();
    sectionStatDataList.clear();
    gameSessionActive = false;
    lastSectionStartTime = TimeUtils::Now();
    AttemptKey = NewKey();
    CurrentSectionStatIndex = 0;
}

void LevelLifecycle::OnLevelLoaded() {
    ClearCollectedData();
    gameSessionActive = true;
    BattleStateModel savedBattle;
    savedBattle.BeginLevel(CurrentStatLevelIndex());
    if (savedBattle.CanLoadSave()) return;  // the attempt goes on
    auto& level = CurrentLevelStatData();
    ++level.attemptCount;
    level.attemptDurationSec = 0;
}

void LevelLifecycle::OnPhysicsStep() {
    if (gameSessionActive) CurrentLevelStatData().attemptDurationSec += Physics::stepSeconds;
}

void LevelLifecycle::SectionChanged(const SectionData& section) {
    sectionStatDataList.push_back(
        {.name = section.name, .monstersInLevelCount = int(CurrentMap().GetEnemies(BattleSide::Enemy()).size())});
}

void LevelLifecycle::OnSectionEnded(SectionResult result) {
    double now = TimeUtils::Now(), passed = now - std::exchange(lastSectionStartTime, now);
    if (sectionStatDataList.empty()) return;
    auto& section = sectionStatDataList.back();
    section.duration = std::trunc(passed / 1000);
    section.healthsRemaining = CurrentMap().Player()->hp.Value();
    section.monstersKilledCount =
        result == SectionResult::Win
            ? section.monstersInLevelCount
            : int(std::ranges::count_if(CurrentMap().GetEnemies(BattleSide::Enemy()), &Combat::isDie));
    Log::Info(fmt::format("Section {} \"{}\": {} s, {} of {} enemies, health {} (lost {}, healed {})",
                          sectionStatDataList.size(), section.name, section.duration, section.monstersKilledCount,
                          section.monstersInLevelCount, section.healthsRemaining, section.sectionHealthLost,
                          section.sectionHealthEarned));
}

/// Before the first section there is nothing to count.
void LevelLifecycle::HpChanged(int delta) {
    if (sectionStatDataList.empty()) return;
    auto& section = sectionStatDataList.back();
    (delta > 0 ? section.sectionHealthEarned : section.sectionHealthLost) += std::abs(delta);
}

void LevelLifecycle::OnGemRevive() {
    if (!sectionStatDataList.empty()) ++sectionStatDataList.back().gemRevivesCount;
    revivesLeft->OnGemRevive();
}
