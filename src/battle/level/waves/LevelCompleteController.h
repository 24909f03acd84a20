#pragma once

#include "battle/level/map/BattleFastRender.h"
#include "battle/level/result/LevelCompleteData.h"

/// Watches the battle: starts the next wave, detects when all enemies of a section are dead, and
/// when the level is won or lost.
class LevelCompleteController : public Component {
public:
    float CoinsDropMul = 1;  ///< factor for the coins of the level, which gear can increase

    /// Whether the level was won, lost or given up. After a defeat, a revive sets it back to false.
    bool LevelFinished() const { return levelFinished; }
    void SetLevelFinished(bool);
    void DoQuitLevel();
    void FinalLevelComplete(const LevelCompleteData&);
    /// Revives the hero where he died, and continues the battle.
    void DoRevivePlayer();

    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    void CheckEnemyAlive();
    void CheckWave();
    Routine BringWave();
    void CheckClean();
    void DoSectionClean();
    Routine OnSectionClean(const SectionData&);
    void AllowControl(bool);
    void FinishLost();
    Routine FinishWon();

    Ref<BattleFastRender> levelController;
    bool allowProcess = false, levelFinished = false;
    bool sectionCleanUpComplete = false, activatingWave = false;
    double detectClearSectionTime = -1;  // when all enemies of the section were first found dead; below 0: not yet
    double lastWaveTime = 0;             // when the hero entered the section, or the last wave started

public:
    FIELDS(LevelCompleteController, levelController)
};
