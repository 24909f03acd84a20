#include "meta/events/HeroRunModule.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/GrantStep.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "core/time/Scheduler.h"
#include "engine/base/AnyOf.h"
#include "engine/base/Letters.h"
#include "engine/base/Number.h"
#include "engine/text/Terms.h"
#include "meta/ads/AdvModule.h"
#include "meta/events/HeroRunBalanceCheck.h"
#include "online/sync/PlayerStateProvider.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/records/PlayerState.h"

constexpr int heroSlots = int(HeroRunModule::heroQualities.size());

HeroRunModule::HeroRunModule(const GameSettings& gs, const CommonGameEventModel& commonModel)
    : gs(gs), commonModel(commonModel) {
    if (auto lack = HeroRunBalanceCheck::WhatIsLacking(gs); !lack.empty()) {
        Log::Warning("The hero run is off: it lacks " + lack);
        return;
    }
    for (auto& fault : HeroRunBalanceCheck::FaultsIn(gs)) Log::Warning(fault);
    RewardsModule = std::make_unique<HeroRunRewardsModule>(gs, updateRewards);
    SectionsPerEventWorld = MySettings().HeroRunSectionsPerEventWorld;
    CreateHeroModels();
    Subscribe();
    FollowRecord();
    ScheduleRefresh();
}

bool HeroRunModule::IsValidConfig(const GameSettings& gs) {
    auto& run = gs.data.heroRunSettings;
    return run.HeroRunDuration > 0 && run.HeroRunAttemptsRestoreTime > 0;
}

HeroRunData& HeroRunModule::MyData() {
    return Runtime::PlayerState().heroRunData;
}

const HeroRunSettings& HeroRunModule::MySettings() const {
    return gs.data.heroRunSettings;
}

void HeroRunModule::CreateHeroModels() {
    for (int slot = 0; slot < heroSlots; ++slot)
        models.push_back(std::make_unique<HeroRunHeroModel>(
            gs, slot, [this, slot] { RollOneInternal(slot, true); }, [this] { OnRevive.Raise(); },
            [this] { OnRent.Raise(); }, IsEventActive));
}

void HeroRunModule::Subscribe() {
    auto& events = Runtime::EventService();
    disposables += EnergyCount.Subscribe([](int count) { MyData().energyCount = count; });
    disposables += IsEventActive.Subscribe([this](bool isActive) {
        if (isActive) ScheduleCheckEnergy();
    });
    disposables += GameServices::Instance().applicationLifecycle->Subscribe([this](bool paused) {
        if (!paused) ScheduleRefresh();
    });
    disposables += Runtime::ResourceSettings().OnMagicPartsUpdate.Subscribe([this] {
        for (auto& hero : models) hero->RecalculateHeroAllowed();
    });
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe([this] { OnStateReplaced(); });
    disposables += events.Meta.MainMenuLoaded.Subscribe([this] { OnMenu(); });
    disposables += events.Battle.LevelLoaded.Subscribe([this] { beforeBattle.reset(); });
    disposables += events.Game.LoadingFailed.Subscribe([this](auto&) { UndoBattleStart(); });
}

// ---- When the event is open, and its saved record

void HeroRunModule::ScheduleRefresh() {
    if (!IsTurnedOn()) return;
    // Calculated before the refresh, so that an event which opens or closes during the refresh isn't missed.
    auto edge = std::max({TimeBeforeActive(), TimeBeforeEnd(), EventSpan(1)});
    RefreshEvent();
    // The rewards of the last event delay this one, which begins as soon as they are claimed.
    if (!IsEventActive.Value() && TimeBeforeEnd() > EventSpan()) edge = std::chrono::seconds(1);
    scheduledRefreshes.Dispose();
    scheduledRefreshes += Scheduler::AfterRealtime(edge.count(), [this] { ScheduleRefresh(); });
}

void HeroRunModule::RefreshEvent() {
    // If the game was closed while it showed the result of an event battle, the menu grants that result. A won level
    // belongs to the event in which it was played, so this waits for the menu, too.
    auto& result = Runtime::PlayerState().gameData.unclaimedReward;
    isRefreshPending = Runtime::LevelSettingsProvider().IsEventBattle() || (result && result->isEvent);
    if (isRefreshPending) return;
    if (commonModel.IsActive() && !IsFresh()) {
        BeginRecord();
        FollowRecord();
    }
    CheckActive();  // last, because its subscribers need the new record
}

bool HeroRunModule::IsOfThisEvent() const {
    auto start = std::int64_t(TimeUtils::GetStampFromTime(EventStartTime()));
    return commonModel.IsActive() && MyData().currentEventStartStamp == start;
}

void HeroRunModule::BeginRecord() {
    auto& record = MyData() = {};
    record.energyCount = MySettings().HeroRunAttemptsInitial;
    record.currentEventStartStamp = std::int64_t(TimeUtils::GetStampFromTime(EventStartTime()));
    record.heroRunHeroDatas.resize(heroSlots, {.heroName = "", .isAlive = true});
    record.lastAddEnergyTime = TimeUtils::Now();
    record.canReRoll = true;
    record.heroRunBattleStateData.emplace();
    SetEventWorld();
    RollAllHeroesInternal();
}

void HeroRunModule::SetEventWorld() {
    int last = 1;
    for (auto& row : gs.data.heroRunRewardsSettings.Rewards) last = std::max(last, row.MaxWorld);
    int reached = Runtime::LevelSettingsProvider().Get(GameMode::Default).CurrentLevelIndex();
    MyData().eventWorld = std::clamp(reached, 1, last);
}

/// Updates the attempts, heroes, rewards and levels after the record has changed.
void HeroRunModule::FollowRecord() {
    isRecordStale = false;
    for (auto& hero : models) hero->StopFollowingRecord();
    Runtime::LevelSettingsProvider().ForgetEventLevels();
    RepairRecord();
    updateRewards.Publish();
    EnergyCount.SetValue(MyData().energyCount);
    for (auto& hero : models) hero->OnEventActive();
    ScheduleCheckEnergy();
    OnRecordChange.Raise();
}

void HeroRunModule::RepairRecord() {
    auto& record = MyData();
    auto keepWithin = [](const char* field, int& value, int last) {
        if (value >= 0 && value <= last) return;
        Log::Warning(fmt::format("PlayerState: heroRunData.{} is {}: repaired", field, value));
        value = std::clamp(value, 0, last);
    };
    auto levels = Runtime::LevelSettingsProvider().Get(GameMode::HeroRun).Levels().size();
    keepWithin("current", record.current, int(levels) - 1);
    keepWithin("heroSelectedIndex", record.heroSelectedIndex, heroSlots - 1);
    keepWithin("energyCount", record.energyCount, std::numeric_limits<int>::max());

    auto& slots = record.heroRunHeroDatas;
    if (record.currentEventStartStamp == 0 && record.eventWorld == 0 && slots.empty())
        return;  // there was no event yet
    slots.resize(heroSlots, {.heroName = "", .isAlive = true});
    for (int slot = 0; slot < heroSlots; ++slot) {
        auto& name = slots[std::size_t(slot)].heroName;
        if (std::ranges::count(gs.characters(), name) > 0) continue;
        Log::Warning(fmt::format("PlayerState: heroRunData has no hero \"{}\" for slot {}: repaired", name, slot));
        RollOneInternal(slot, false);
    }
}

void HeroRunModule::OnStateReplaced() {
    beforeBattle.reset();
    if (Runtime::LevelSettingsProvider().IsEventBattle()) {
        for (auto& hero : models) hero->StopFollowingRecord();
        isRecordStale = isRefreshPending = true;
        return;
    }
    FollowRecord();
    ScheduleRefresh();
}

void HeroRunModule::OnMenu() {
    if (isRecordStale) FollowRecord();
    if (isRefreshPending) ScheduleRefresh();
    for (auto& hero : models) hero->RecalculateHeroAllowed();  // the rent of a hero ends with his battle
}

// ---- Attempts

EventSpan HeroRunModule::TimeBeforeNextEnergy() const {
    return IsEnergyFull() ? EventSpan() : RestorePeriod() - TimeSince(MyData().lastAddEnergyTime);
}

/// Adds the attempts that were restored since the last call. After a long time there can be more than EnergyMaxCount().
void HeroRunModule::CheckEnergyRestore() {
    // If the clock was ahead, the saved time is in the future, and no attempt would be restored until then.
    MyData().lastAddEnergyTime = std::min(MyData().lastAddEnergyTime, TimeUtils::Now());
    if (isRecordStale || !IsOfThisEvent() || IsEnergyFull()) return;
    auto passed = TimeSince(MyData().lastAddEnergyTime);
    double periods = std::floor(passed / RestorePeriod());
    if (periods < 1) return;
    MyData().lastAddEnergyTime = TimeUtils::Now() - std::int64_t(std::fmod(passed.count(), RestorePeriod().count()));
    EnergyCount.SetValue(ToInt(EnergyCount.Value() + periods));
}

void HeroRunModule::ScheduleCheckEnergy() {
    CheckEnergyRestore();
    scheduledCheckEnergy.Dispose();
    if (auto left = TimeBeforeNextEnergy(); left > EventSpan())
        scheduledCheckEnergy += Scheduler::AfterRealtime(left.count(), [this] { ScheduleCheckEnergy(); });
}

void HeroRunModule::SpentEnergy() {
    if (IsEnergyFull()) MyData().lastAddEnergyTime = TimeUtils::Now();
    EnergyCount.SetValue(EnergyCount.Value() - 1);
    ScheduleCheckEnergy();
}

// ---- Heroes

void HeroRunModule::SetSelectedHeroIndex(int slot) {
    if (slot < 0 || slot >= std::ssize(models)) throw std::out_of_range(fmt::format("there is no hero slot {}", slot));
    MyData().heroSelectedIndex = slot;
    OnSelectedHeroChange.Raise(slot);
}

/// Draws a hero other than the current one, unless there is only one with this quality.
std::string HeroRunModule::NextHeroName(const std::string& currentName, int slot) const {
    constexpr int mostDraws = 20;
    auto candidates = HeroRunBalanceCheck::HeroesOf(gs, heroQualities[std::size_t(slot)]);
    for (int draws = 1;; ++draws) {
        auto& drawn = AnyOf(candidates);
        if (draws == mostDraws || !EqualsIgnoringCase(drawn, currentName)) return drawn;
    }
}

void HeroRunModule::RollOneInternal(int slot, bool isReRoll) {
    auto& hero = MyData().heroRunHeroDatas.at(std::size_t(slot));
    hero.heroName = NextHeroName(hero.heroName, slot);
    if (!isReRoll) return;
    hero.reRollCount = ToInt(hero.reRollCount + 1.0);
    OnRoll.Raise();
}

void HeroRunModule::RollAllHeroesInternal() {
    for (int slot = heroSlots; slot-- > 0;) RollOneInternal(slot, false);
}

void HeroRunModule::ReRollAllHeroes() {
    GrantStep step;
    for (auto& hero : models) hero->MakeReRoll();
    MyData().reRollAllDone = true;
}

void HeroRunModule::ReRollAllIntent(std::function<void(bool)> callback) {
    if (!ReRollAllAllowed()) return callback ? callback(false) : void();
    GameServices::Ads().Show(NameOf(AdvPlacement::heroRunReRoll), [this, callback](bool success) {
        if (success)
            ReRollAllHeroes();
        else
            GameSceneManager::ShowGlobalMessage(Engine::Terms().Find("idle.error.connection"), 2);
        if (callback) callback(success);
    });
}

// ---- Starting a battle

GoBattleResult HeroRunModule::CanGoBattle() const {
    if (!IsEventActive.Value() || !commonModel.IsActive()) return GoBattleError::EventNotActive;
    if (EnergyCount.Value() < 1) return GoBattleError::NoEnergy;
    auto slot = std::size_t(SelectedHeroIndex());
    bool isReady = slot < models.size() && models[slot]->IsAlive.Value() && models[slot]->IsHeroAllowed.Value();
    return isReady ? GoBattleError::None : GoBattleError::SelectedHeroUnavailable;
}

GoBattleResult HeroRunModule::GoBattle() {
    if (beforeBattle) return GoBattleError::SelectedHeroUnavailable;  // a battle is being loaded already
    if (auto result = CanGoBattle(); !result.IsSuccess) return result;
    beforeBattle = MyData();
    SpentEnergy();
    MyData().canReRoll = false;
    models[std::size_t(SelectedHeroIndex())]->OnGoBattle();
    OnGameStart.Raise();
    Runtime::LevelSettingsProvider().Get(GameMode::HeroRun).PlayWorld();
    return GoBattleError::None;
}

void HeroRunModule::UndoBattleStart() {
    if (!beforeBattle) return;
    auto before = *std::exchange(beforeBattle, {});
    auto slot = std::size_t(before.heroSelectedIndex);
    models[slot]->UndoBattleStart(before.heroRunHeroDatas[slot]);
    MyData().canReRoll = before.canReRoll;
    MyData().lastAddEnergyTime = before.lastAddEnergyTime;
    EnergyCount.SetValue(before.energyCount);
    ScheduleCheckEnergy();
    OnRecordChange.Raise();
    if (Runtime::InBattleNow()) return;  // when the menu opens, OnMenu() is called anyway
    Runtime::LevelSettingsProvider().SetDefaultOrHard();
    OnMenu();
}
