#pragma once

#include <array>
#include <memory>
#include <optional>

#include "meta/events/HeroRunHeroModel.h"
#include "meta/events/HeroRunRewardsModule.h"
#include "settings/schema/Character.h"
#include "state/records/HeroRunData.h"

enum class GoBattleError { None, NoEnergy, SelectedHeroUnavailable, EventNotActive };

struct GoBattleResult {
    bool IsSuccess;
    GoBattleError Error;

    GoBattleResult(GoBattleError error) : IsSuccess(error == GoBattleError::None), Error(error) {}
};

/// The weekend's event. A try at its levels takes an attempt and one of three drawn heroes, though it is the player's
/// own hero who fights; the farthest section earns the rewards of a track. Each window has a saved record of its own.
class HeroRunModule {
public:
    static constexpr std::array heroQualities{CharacterQuality::Normal, CharacterQuality::Great,
                                              CharacterQuality::Rare};

    HeroRunModule(const GameSettings&, const CommonGameEventModel&);

    /// Without settings, levels or a hero of each quality it is off, and has neither heroes nor a track.
    bool IsTurnedOn() const { return RewardsModule != nullptr; }
    static bool IsValidConfig(const GameSettings&);
    static HeroRunData& MyData();
    const HeroRunSettings& MySettings() const;

    ReactiveProperty<bool> IsEventActive;
    ReactiveProperty<int> EnergyCount;  ///< attempts
    std::unique_ptr<HeroRunRewardsModule> RewardsModule;
    int SectionsPerEventWorld = 0;

    Signal<int> OnSelectedHeroChange;
    Signal<> OnGameStart, OnRoll, OnRevive, OnRent;
    /// All may be otherwise now: a new window, a copy from another device, or a battle that was taken back.
    Signal<> OnRecordChange;

    // The window
    EventSpan TimeBeforeActive() const { return commonModel.TimeBeforeActive(); }
    EventSpan TimeBeforeEnd() const { return commonModel.TimeBeforeEnd(); }
    DateTime EventStartTime() const { return commonModel.StartTime(); }
    /// Refreshes now, and again when the window next opens or closes.
    void ScheduleRefresh();
    /// An open window gets its record. An event battle is left alone: that waits for the menu.
    void RefreshEvent();
    void CheckActive() { IsEventActive.SetValue(commonModel.IsActive()); }
    /// The record is this window's, or still has something for the player.
    bool IsFresh() const;
    bool HasUnclaimedReward() const { return RewardsModule && RewardsModule->HasAnyUnclaimedReward(); }
    void SetEventWorld();

    // Attempts
    int EnergyMaxCount() const { return MySettings().HeroRunAttemptsMax; }
    bool IsEnergyFull() const { return EnergyCount.Value() >= EnergyMaxCount(); }
    EventSpan TimeBeforeNextEnergy() const;
    void SpentEnergy();
    void CheckEnergyRestore();
    void ScheduleCheckEnergy();

    // Heroes
    const std::vector<std::unique_ptr<HeroRunHeroModel>>& heroModels() const { return models; }
    int SelectedHeroIndex() const { return MyData().heroSelectedIndex; }
    void SetSelectedHeroIndex(int slot);  ///< throws for a slot that there isn't
    /// Until the window's first battle.
    bool ReRollAllAllowed() const { return MyData().canReRoll; }
    /// For an ad.
    void ReRollAllIntent(std::function<void(bool)> callback = {});

    GoBattleResult CanGoBattle() const;
    /// Opens the current level with the selected hero. When it can't open, the player has lost nothing.
    GoBattleResult GoBattle();

private:
    void CreateHeroModels();
    void Subscribe();
    void BeginRecord();
    void RepairRecord();
    void FollowRecord();
    void OnStateReplaced();
    void OnMenu();
    void TakeBackBattle();
    EventSpan RestorePeriod() const { return std::chrono::hours(MySettings().HeroRunAttemptsRestoreTime); }

    std::string NextHeroName(const std::string& currentName, int slot) const;
    void RollOneInternal(int slot, bool isReRoll);
    void RollAllHeroesInternal();
    void ReRollAllHeroes();

    const GameSettings& gs;
    CommonGameEventModel commonModel;
    Channel<> updateRewards;
    std::vector<std::unique_ptr<HeroRunHeroModel>> models;
    std::optional<HeroRunData> beforeBattle;     // until its map stands
    bool isBehind = false, owesRefresh = false;  // what happened during an event battle
    Disposables scheduledRefreshes, scheduledCheckEnergy, disposables;
};
