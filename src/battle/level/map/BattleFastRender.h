#pragma once

#include "battle/level/map/ArenaCamera.h"
#include "battle/level/map/LevelController.h"

/// Turns the scene of a battle into a battle: reads its sections, brings in the hero, and goes from section to section
/// with him. Every battle scene has one.
class BattleFastRender : public LevelController {
public:
    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;

    /// Brings the next wave of the active section, but not before that moment of game time.
    Routine ActivateNextWave(double notBefore);

private:
    Routine Setup();
    Routine PrepareMap();
    void SetupSections();
    void SetupPlayer(const std::string& hero);
    void Begin();
    void FailSetup(const std::string& problem);

    /// `forceSync`: a saved battle goes on here, so everything has to be there when the loading screen opens.
    void ActivateSection(int index, bool forceSync, bool prevSectionEnded);
    void SetupCamera();
    void OnSectionClean();
    void OnEnemySpawnOnSection(Enemy&);

    Ref<ArenaCamera> cam;
    float sectionWallDelay = 0.8f;  // from a section's end to the opening of its wall

public:
    FIELDS(BattleFastRender, cam, sectionWallDelay)
};
