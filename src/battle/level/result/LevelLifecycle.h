#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battle/level/result/LevelCompleteData.h"
#include "battle/level/result/RevivesLeft.h"
#include "engine/world/Component.h"
#include "state/records/StatisticData.h"

struct BalanceData;
struct SectionData;

/// What happened in one section of the running battle.
struct SectionStatData {
    std::string name;
    int monstersInLevelCount = 0, monstersKilledCount = 0;
    double duration = 0;  ///< whole seconds
    float healthsRemaining = 0;
    int sectionHealthLost = 0, sectionHealthEarned = 0;
    int gemRevivesCount = 0;
};

/// Keeps the figures of the player's battles: how often and how long he tried each level, and each section of the
/// battle that is on. Lasts as long as the game.
class LevelLifecycle : public Component {
public:
    void Init(const BalanceData&);

    ::RevivesLeft& RevivesLeft() { return *revivesLeft; }
    std::string AttemptKey;           ///< no other attempt has it
    int CurrentSectionStatIndex = 0;  ///< where a resumed battle went on, from 1; 0: it began at its beginning

    int CurrentStatLevelIndex() const;  ///< levels count from 1 here
    LevelStatData& CurrentLevelStatData() const;
    const std::vector<SectionStatData>& SectionStatDataList() const { return sectionStatDataList; }

    void OnPhysicsStep() override;

private:
    void ClearCollectedData();
    void OnLevelLoaded();
    void SectionChanged(const SectionData&);
    void OnSectionEnded(SectionResult);
    void HpChanged(int delta);
    void OnGemRevive();

    std::unique_ptr<::RevivesLeft> revivesLeft;
    std::vector<SectionStatData> sectionStatDataList;
    double lastSectionStartTime = 0;
    bool gameSessionActive = false;

public:
    FIELDS(LevelLifecycle)
};
