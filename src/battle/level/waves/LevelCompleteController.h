#pragma once

#include "battle/level/map/BattleFastRender.h"
#include "battle/level/result/LevelCompleteData.h"

/// Watches the fight: brings the next wave, calls a section clean, and sees when the level is won or the hero dead.
class LevelCompleteController : public Component {
public:
    float CoinsDropMul = 1;  ///< gear makes the level pay more coins

    /// Nobody wins or loses any more.
    bool LevelFinished() const { return levelFinished; }
    void SetLevelFinished(bool);
    void DoQuitLevel();
    void FinalLevelComplete(const LevelCompleteData&);
    /// The hero stands up where he lies, and the fight goes on.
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
    double detectClearSectionTime = -1;  // when all were first seen dead; below 0: they aren't
    double lastWaveTime = 0;             // when the section was entered or its last wave began to come

public:
    FIELDS(LevelCompleteController, levelController)
};
