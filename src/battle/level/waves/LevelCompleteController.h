#pragma once

#include "battle/level/map/BattleFastRender.h"
#include "battle/level/result/LevelCompleteData.h"

/// Watches the fight: brings the next wave, calls a section clean, and sees when the level is won or the hero dead.
class LevelCompleteController : public Component {
public:
    float CoinsDropMul = 1;  ///< factor for the level's coins, which gear raises

    /// Whether the level is over: won, lost or given up.
    bool LevelFinished() const { return levelFinished; }
    void SetLevelFinished(bool);
    void DoQuitLevel();
    void FinalLevelComplete(const LevelCompleteData&);
    /// Revives the hero where he lies, and lets the fight go on.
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
    double detectClearSectionTime = -1;  // when all enemies were first seen dead; below 0: they aren't
    double lastWaveTime = 0;             // when the section was entered or its last wave began to come

public:
    FIELDS(LevelCompleteController, levelController)
};
