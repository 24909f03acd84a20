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

/// Keeps the figures of the player's battles: how often and how long he tried each level, and each section of the
/// current battle. Lasts as long as the game.
class LevelLifecycle : public Component {
public:
    void Init(const BalanceData&);

    ::RevivesLeft& RevivesLeft() { return *revivesLeft; }
    std::string AttemptKey;           ///< unique for each attempt
    int CurrentSectionStatIndex = 0;  ///< the section where a resumed battle went on, from 1; 0: it wasn't resumed

    int CurrentLevelStatIndex = 0;  ///< the level when the battle began, from 1; 0 outside of a battle
    bool X2Done = false;            ///< an ad has doubled the reward

    int CurrentStatLevelIndex() const;  ///< counted from 1
    int CurrentStatSectionNum() const;  ///< counted from 1
    bool IsHardMode() const;
    /// The figures of the levels in the current mode; those of the current level are always there.
    OrderedMap<int, LevelStatData>& CurrentLevelStatDatas() const;
    LevelStatData& CurrentLevelStatData() const { return CurrentLevelStatDatas()[CurrentStatLevelIndex()]; }
    int AttemptNumber() const { return CurrentLevelStatData().attemptCount; }
    const ::SectionData& CurrentSectionData() const;
    /// All sections of the battle that has just ended; none before, and none once its scene is gone.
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
    mutable OrderedMap<int, LevelStatData> eventLevelStatDatas;  // for event battles, not saved
    bool gameSessionActive = false, success = false;

public:
    FIELDS(LevelLifecycle)
};
