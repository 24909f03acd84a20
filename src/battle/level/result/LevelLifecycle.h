#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "battle/level/result/LevelCompleteData.h"
#include "battle/level/result/RevivesLeft.h"
#include "engine/world/Component.h"
#include "online/analytics/SectionStatData.h"
#include "state/records/StatisticData.h"

class LevelController;
struct BalanceData;
struct SectionData;

/// Collects statistics of the player's battles: the number and duration of his attempts at each level, and the events
/// in each section of the current battle. Exists as long as the game runs.
class LevelLifecycle : public Component {
public:
    void Init(const BalanceData&);

    ::RevivesLeft& RevivesLeft() { return *revivesLeft; }
    std::string AttemptKey;           ///< unique for each attempt
    int CurrentSectionStatIndex = 0;  ///< the section where a resumed battle continued, from 1; otherwise 0

    int CurrentLevelStatIndex = 0;  ///< number of the level when the battle began, from 1; 0 outside of a battle
    bool X2Done = false;            ///< true: the player has doubled the reward by watching an ad

    int CurrentStatLevelIndex() const;  ///< number of the current level, from 1
    int CurrentStatSectionNum() const;  ///< number of the current section, from 1
    bool IsHardMode() const;
    /// The statistics of all levels of the current game mode. An entry for the current level is added if there is none.
    OrderedMap<int, LevelStatData>& CurrentLevelStatDatas() const;
    LevelStatData& CurrentLevelStatData() const { return CurrentLevelStatDatas()[CurrentStatLevelIndex()]; }
    int AttemptNumber() const { return CurrentLevelStatData().attemptCount; }
    const ::SectionData& CurrentSectionData() const;
    /// All sections of the last battle. Empty while a battle is running, and after the
    /// scene of the last one was closed.
    std::span<const ::SectionData> SectionData() const;
    bool Success() const { return success; }
    const std::vector<SectionStatData>& SectionStatDataList() const { return sectionStatDataList; }

    void ReportHeroStuck() const;
    void OnPhysicsStep() override;

private:
    void MigrateLevelStatData();
    void ClearCollectedData();
    void OnLevelLoaded();
    void OnLevelEnded(bool isWon);
    void SectionChanged(const ::SectionData&);
    void OnSectionEnded(SectionResult);
    void HpChanged(int delta);
    void CountRevive(int SectionStatData::*kind);
    void OnAdRevive();
    void OnGemRevive();

    std::unique_ptr<::RevivesLeft> revivesLeft;
    std::vector<SectionStatData> sectionStatDataList;
    double lastSectionStartTime = 0;
    Ref<LevelController> endedMap;
    mutable OrderedMap<int, LevelStatData> eventLevelStatDatas;  // statistics of event battles, which aren't saved
    bool gameSessionActive = false, success = false;

public:
    FIELDS(LevelLifecycle)
};
