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

/// The weekly hero run event. Each battle costs one attempt, and uses up one of three heroes that were drawn,
/// although the player's own hero fights. Each section that the player reaches can unlock a reward. Each week's
/// event has its own saved record.
class HeroRunModule {
public:
    static constexpr std::array heroQualities{CharacterQuality::Normal, CharacterQuality::Great,
                                              CharacterQuality::Rare};

    HeroRunModule(const GameSettings&, const CommonGameEventModel&);

    /// False if settings, levels or heroes are missing in the balance. Then the event has no heroes and no rewards.
    bool IsTurnedOn() const { return RewardsModule != nullptr; }
    static bool IsValidConfig(const GameSettings&);
    static HeroRunData& MyData();
    const HeroRunSettings& MySettings() const;

    ReactiveProperty<bool> IsEventActive;
    ReactiveProperty<int> EnergyCount;  ///< number of attempts that the player has left
    std::unique_ptr<HeroRunRewardsModule> RewardsModule;
    int SectionsPerEventWorld = 0;

    Signal<int> OnSelectedHeroChange;
    Signal<> OnGameStart, OnRoll, OnRevive, OnRent;
    /// Raised when the whole record may have changed: by a new event, by the state of another device, or
    /// when a battle couldn't be opened.
    Signal<> OnRecordChange;

    // When the event is open
    EventSpan TimeBeforeActive() const { return commonModel.TimeBeforeActive(); }
    EventSpan TimeBeforeEnd() const { return commonModel.TimeBeforeEnd(); }
    DateTime EventStartTime() const { return commonModel.StartTime(); }
    /// Calls RefreshEvent(), now and each time the event opens or closes; each second while rewards delay the event.
    void ScheduleRefresh();
    /// When a new event has opened, creates a new record. This waits until the player has claimed all rewards of the
    /// last one and, during a battle of the event, until the menu opens.
    void RefreshEvent();
    /// While a new event waits for the rewards of the last one, it isn't active, although it is open.
    void CheckActive() { IsEventActive.SetValue(IsOfThisEvent()); }
    /// Whether an event is open, and the record belongs to it.
    bool IsOfThisEvent() const;
    /// Whether the record belongs to the current event, or still has rewards for the player.
    bool IsFresh() const { return IsOfThisEvent() || HasUnclaimedReward(); }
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
    /// True until the first battle of the event.
    bool ReRollAllAllowed() const { return MyData().canReRoll; }
    /// Shows an ad. After that, draws three new heroes.
    void ReRollAllIntent(std::function<void(bool)> callback = {});

    GoBattleResult CanGoBattle() const;
    /// Starts the battle of the current level. If it can't be opened, attempt and hero are restored.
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
    std::optional<HeroRunData> beforeBattle;  // the record before the battle, until its map has been built
    // Updates that wait for the end of an event battle.
    bool isRecordStale = false, isRefreshPending = false;
    Disposables scheduledRefreshes, scheduledCheckEnergy, disposables;
};
