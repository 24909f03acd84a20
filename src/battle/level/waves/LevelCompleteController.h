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
    /// To be called after the hero's death animation, and before a revive is offered. What he had shot may have beaten
    /// the battle's last enemy after his death. Then the battle ends as won, and this returns true.
    bool WinAfterDeath();
    void FinalLevelComplete(const LevelCompleteData&);
    /// Revives the hero where he died, and continues the battle.
    void DoRevivePlayer();

    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    void CheckEnemyAlive();
    bool IsSectionBeaten() const;  ///< whether no enemy lives in the section; then nothing can hurt the hero
    void CheckWave();
    Routine BringWave();
    void RouseLastOnes(const SectionData&);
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
