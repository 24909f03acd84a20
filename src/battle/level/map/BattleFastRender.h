#pragma once

#include "battle/level/map/ArenaCamera.h"
#include "battle/level/map/LevelController.h"

/// Sets up the battle in its scene: reads the sections and places the hero. Then activates each section when the hero
/// enters it. Every battle scene has one such component.
class BattleFastRender : public LevelController {
public:
    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;

    /// Lets the next wave of the active section appear, but not before `notBefore`, a moment of game time.
    Routine ActivateNextWave(double notBefore);

private:
    Routine Setup();
    Routine PrepareMap();
    void SetupSections();
    void SetupPlayer(const std::string& hero);
    void Begin();
    void LetFightersWait(float seconds);
    void FailSetup(const std::string& problem);

    /// `forceSync` is for a resumed battle: the whole section must be ready when the loading screen disappears.
    void ActivateSection(int index, bool forceSync, bool prevSectionEnded);
    void SetupCamera();
    void OnSectionClean();
    void OnEnemySpawnOnSection(Enemy&);

    Ref<ArenaCamera> cam;
    float sectionWallDelay = 0.8f;  // seconds between the death of the section's last enemy and the opening of its exit

public:
    FIELDS(BattleFastRender, cam, sectionWallDelay)
};
