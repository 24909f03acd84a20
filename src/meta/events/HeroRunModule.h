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

/// The weekly event. A battle in it costs one attempt and uses one of three drawn heroes, although the player's
/// selected hero fights. The farthest section reached unlocks the rewards of a track. Each week's event has its own
/// saved record.
class HeroRunModule {
public:
    static constexpr std::array heroQualities{CharacterQuality::Normal, CharacterQuality::Great,
                                              CharacterQuality::Rare};

    HeroRunModule(const GameSettings&, const CommonGameEventModel&);

    /// False without settings, levels or a hero of each quality; then there are no heroes and no rewards.
    bool IsTurnedOn() const { return RewardsModule != nullptr; }
    static bool IsValidConfig(const GameSettings&);
    static HeroRunData& MyData();
    const HeroRunSettings& MySettings() const;

    ReactiveProperty<bool> IsEventActive;
    ReactiveProperty<int> EnergyCount;  ///< number of attempts left
    std::unique_ptr<HeroRunRewardsModule> RewardsModule;
    int SectionsPerEventWorld = 0;

    Signal<int> OnSelectedHeroChange;
    Signal<> OnGameStart, OnRoll, OnRevive, OnRent;
    /// The whole record may have changed: a new event, a state from another device, or a battle that was undone.
    Signal<> OnRecordChange;

    // The event's time window
    EventSpan TimeBeforeActive() const { return commonModel.TimeBeforeActive(); }
    EventSpan TimeBeforeEnd() const { return commonModel.TimeBeforeEnd(); }
    DateTime EventStartTime() const { return commonModel.StartTime(); }
    /// Refreshes now, and again when the event opens or closes next.
    void ScheduleRefresh();
    /// Begins a new record when the event has opened. During a battle of the event this waits for the menu.
    void RefreshEvent();
    void CheckActive() { IsEventActive.SetValue(commonModel.IsActive()); }
    /// Whether the record belongs to the present event, or still has a reward to claim.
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
    void SetSelectedHeroIndex(int slot);  ///< throws for an unknown slot
    /// True until the event's first battle.
    bool ReRollAllAllowed() const { return MyData().canReRoll; }
    /// For watching an ad.
    void ReRollAllIntent(std::function<void(bool)> callback = {});

    GoBattleResult CanGoBattle() const;
    /// Opens the current level with the selected hero. If it can't be opened, attempt and hero are restored.
    GoBattleResult GoBattle();

private:
    void CreateHeroModels();
    void Subscribe();
    void BeginRecord();
    void RepairRecord();
    void FollowRecord();
    void OnStateReplaced();
    void OnMenu();
    void UndoBattleStart();
    EventSpan RestorePeriod() const { return std::chrono::hours(MySettings().HeroRunAttemptsRestoreTime); }

    std::string NextHeroName(const std::string& currentName, int slot) const;
    void RollOneInternal(int slot, bool isReRoll);
    void RollAllHeroesInternal();
    void ReRollAllHeroes();

    const GameSettings& gs;
    CommonGameEventModel commonModel;
    Channel<> updateRewards;
    std::vector<std::unique_ptr<HeroRunHeroModel>> models;
    std::optional<HeroRunData> beforeBattle;               // set until the battle's map is built
    bool isRecordStale = false, isRefreshPending = false;  // updates that wait for the end of an event battle
    Disposables scheduledRefreshes, scheduledCheckEnergy, disposables;
};
